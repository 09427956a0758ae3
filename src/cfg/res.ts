/** Where the files lie that the client shows or plays. Every file under `res` has a constant: folder, "_", file name. */
export * from "./res.gen";

export const DIR_RES = "res/";

/** Skeletal figures. */
export const DIR_ARMATURE = `${DIR_RES}armature/` as const;
/** Effects of a fight: `<name>.csb`, or a folder of that name with the file in it. */
export const DIR_BATTLE = `${DIR_ARMATURE}battle/` as const;
/** Pictures that code moves like figures. */
export const DIR_ANIMIMG = `${DIR_ARMATURE}animImg/` as const;
/** Soldiers and roles. */
export const DIR_NEWROLE = `${DIR_ARMATURE}newRole/` as const;
export const DIR_NEWANIMPNG = `${DIR_NEWROLE}NewAnimPNG/` as const;
/** Figures (`.csb`) and particles (`.plist`) of the screens. */
export const DIR_NEWUIANIM = `${DIR_ARMATURE}newUIAnim/` as const;
/** The older screens' figures stand beside the newer ones. */
export const DIR_UIANIMATION = DIR_NEWUIANIM;

/** Large backgrounds, the logo, coins. */
export const DIR_BIGIMAGE = `${DIR_RES}bigImage/` as const;
/** The text font and the number atlases of the replay. */
export const DIR_FONT = `${DIR_RES}font/` as const;

/** Image columns of the tables are paths below this folder, without ".png": see `getIconPath`. */
export const DIR_IMG = `${DIR_RES}img/` as const;
export const DIR_ACTIVEICON = `${DIR_IMG}activeicon/` as const;
/** Slots of the legendary runes, one picture for each phase and level. */
export const DIR_CHAOSHENFUWEN = `${DIR_IMG}chaoshenfuwen/` as const;
export const DIR_CITY = `${DIR_IMG}city/` as const;
export const DIR_DETAILICON = `${DIR_IMG}detailicon/` as const;
/** Campaign chapters and maps. */
export const DIR_FUBEN = `${DIR_IMG}fuben/` as const;
export const DIR_FUBENMAP = `${DIR_IMG}fubenmap/` as const;
/** Runes. */
export const DIR_FUWEN = `${DIR_IMG}fuwen/` as const;
/** Activities. */
export const DIR_HUODONGTU = `${DIR_IMG}huodongtu/` as const;
/** Icons, quality grounds and frames. */
export const DIR_ICON = `${DIR_IMG}icon/` as const;
export const DIR_ITEM = `${DIR_IMG}item/` as const;
/** Festivals. */
export const DIR_JIERI = `${DIR_IMG}jieri/` as const;
/** Roles. */
export const DIR_JUESE = `${DIR_IMG}juese/` as const;
/** War banners. */
export const DIR_JUNQI = `${DIR_IMG}junqi/` as const;
export const DIR_JXZB = `${DIR_IMG}jxzb/` as const;
export const DIR_LABEL = `${DIR_IMG}label/` as const;
export const DIR_LOSEGUIDE = `${DIR_IMG}loseguide/` as const;
/** The tile maps of the patrol. */
export const DIR_MAP = `${DIR_IMG}map/` as const;
export const DIR_SKILLNAME = `${DIR_IMG}skillname/` as const;
/** Heroes, and their heads. */
export const DIR_TANK = `${DIR_IMG}tank/` as const;
export const DIR_TOUXIANG = `${DIR_IMG}touxiang/` as const;
/** Backgrounds of the screens, words of the battle results. */
export const DIR_UITEXTURES = `${DIR_IMG}uiTextures/` as const;
/** Foreign exploration. */
export const DIR_YIZU = `${DIR_IMG}yizu/` as const;
export const DIR_ZBJX = `${DIR_IMG}zbjx/` as const;

export const DIR_MUSIC = `${DIR_RES}music/` as const;
export const gSOUND_BG = `${DIR_MUSIC}beijing.mp3` as const;

/** Layouts and their pictures. */
export const DIR_UI = `${DIR_RES}ui/` as const;
/** Pictures that many layouts share: tabs, buttons, frames. */
export const DIR_AGUAJI_ZHENRONG = `${DIR_UI}Aguaji_zhenrong/` as const;
/** Guild, mall and challenges. */
export const DIR_A_RORAD_JUNTUAN = `${DIR_UI}A_rorad_juntuan/` as const;
export const DIR_A_RORAD_SHANGCHENG = `${DIR_UI}A_rorad_shangcheng/` as const;
export const DIR_A_RORAD_TIAOZHAN = `${DIR_UI}A_rorad_tiaozhan/` as const;

/** The picture that an image column names. */
export const getIconPath = (image: string): string => `${DIR_IMG}${image}.png`;
