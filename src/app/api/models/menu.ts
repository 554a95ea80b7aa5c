export interface MenuItem {
  title?: string | null;
  description?: string | null;
  price?: number | null;
  offerPrice?: number | null;
  image?: string | null;
}

export interface MenuSection {
  id?: string;
  title?: string | null;
  description?: string | null;
  type?: string | null;
  icon?: string | null;
  status?: string | null;
  items?: MenuItem[] | null;
}

export interface Menu {
  id?: string;
  title?: string | null;
  status?: string | null;
  sections?: MenuSection[] | null;
}

/** A link to a menu on another website: a web page or a PDF. */
export interface MenuLink {
  title?: string | null;
  type?: string | null;
  url?: string | null;
}
