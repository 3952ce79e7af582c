/** Places by their English names. */
export const PLACES = `
  groenlândia: Greenland; antártida: Antarctica; antártica: Antarctica; ártico: Arctic; polo sul: South Pole;
  polo norte: North Pole; europa: Europe; áfrica: Africa; ásia: Asia; américa: America; américa do sul: South America;
  oceania: Oceania; brasil: Brazil; portugal: Portugal; espanha: Spain; frança: France; inglaterra: England;
  alemanha: Germany; itália: Italy; grécia: Greece; roma: Rome; atenas: Athens; lisboa: Lisbon; londres: London;
  paris: Paris; veneza: Venice; florença: Florence; moscou: Moscow; rússia: Russia; sibéria: Siberia;
  ucrânia: Ukraine; polônia: Poland; suíça: Switzerland; suécia: Sweden; noruega: Norway; islândia: Iceland;
  irlanda: Ireland; escócia: Scotland; holanda: Netherlands; bélgica: Belgium; áustria: Austria; turquia: Turkey;
  egito: Egypt; cairo: Cairo; nilo: Nile; marrocos: Morocco; etiópia: Ethiopia; saara: Sahara;
  mediterrâneo: Mediterranean; mesopotâmia: Mesopotamia; babilônia: Babylon; pérsia: Persia; irã: Iran; iraque: Iraq;
  síria: Syria; israel: Israel; jerusalém: Jerusalem; arábia: Arabia; índia: India; china: China; japão: Japan;
  tóquio: Tokyo; mongólia: Mongolia; coreia: Korea; indonésia: Indonesia; austrália: Australia;
  nova zelândia: New Zealand; havaí: Hawaii; pompeia: Pompeii; vesúvio: Vesuvius; estados unidos: United States;
  nova york: New York; alasca: Alaska; canadá: Canada; méxico: Mexico; peru: Peru; bolívia: Bolivia; chile: Chile;
  argentina: Argentina; patagônia: Patagonia; colômbia: Colombia; cuba: Cuba; caribe: Caribbean; andes: Andes;
  amazônia: Amazon rainforest; amazonas: Amazon river; pantanal: Pantanal wetlands; rio de janeiro: Rio de Janeiro;
  bahia: Bahia; são paulo: Sao Paulo; minas gerais: Minas Gerais; himalaia: Himalayas; alpes: Alps;
  atlântico: Atlantic; pacífico: Pacific; oceano atlântico: Atlantic ocean; oceano pacífico: Pacific ocean;
  oceano índico: Indian ocean; fossa das marianas: Mariana Trench; marte: Mars; vênus: Venus; mercúrio: Mercury;
  júpiter: Jupiter; saturno: Saturn; urano: Uranus; netuno: Neptune; plutão: Pluto; planeta terra: planet earth;
  titanic: Titanic; atlântida: Atlantis; troia: Troy; cartago: Carthage; constantinopla: Constantinople
`
