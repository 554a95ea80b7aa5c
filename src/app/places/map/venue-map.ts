import type { City } from 'app/api/models/city';
import type { Entity } from 'app/api/models/entity';
import type { Location } from 'app/api/models/location';
import type { User } from 'app/api/models/user';
import { isDarkMode } from 'app/core/device/color-scheme';
import type { GeoJSONSource, Map as Kit, Marker } from 'maplibre-gl';
import { circles, clusterLayers, clusteredSource, placePoints, source } from './clusters';
import { type MapKit, loadMapKit, openMap } from './map-kit';
import { getCityMarker, getCustomMarker, getNeighboursMarker, getUserMarker } from './markers';
import { neighboursById } from './neighbours';

/** Callbacks for the user's actions on the map. */
export interface MapActions {
  openPlace(place: Entity): void;
  /** The user has tapped the marker of several venues at one address. */
  openNeighbours(places: Entity[]): void;
  openCity(city: City): void;
  /** The user has moved the map or zoomed in or out. */
  viewChanged(centre: Location, zoom: number): void;
}

/**
 * The part of the map to show. Several points are all made visible. A single point becomes the centre of the map, with
 * the given `zoom` or else the current one.
 */
export interface View {
  points: Location[];
  zoom?: number;
  /** Whether the map jumps to the points without an animation. */
  atOnce?: boolean;
}

const clearOfControls = { top: 110, bottom: 180, left: 40, right: 40 };

type Markers = Map<string, Marker>;

/** The map, with markers for venues, clusters of venues, other cities and the user. */
export class VenueMap {
  /** Maps each venue's id to all venues at its address. */
  private places = new Map<string, Entity[]>();
  private readonly markers: Markers = new Map();
  private markersOnScreen = new Set<string>();
  private cityMarkers: Marker[] = [];
  private userMarker?: Marker;

  static async open(container: HTMLElement, actions: MapActions, giveUp: AbortSignal): Promise<VenueMap> {
    const kit = await loadMapKit();
    const isDark = isDarkMode();
    const style = `mapbox://styles/mapbox/${isDark ? 'dark' : 'light'}-v10?optimize=true`;
    return new VenueMap(kit, await openMap(kit, container, style, giveUp), actions, isDark);
  }

  private constructor(
    private readonly kit: MapKit,
    private readonly map: Kit,
    private readonly actions: MapActions,
    isDark: boolean,
  ) {
    map.addSource(source, clusteredSource);
    clusterLayers(isDark).forEach((layer) => map.addLayer(layer));
    map.on('click', circles, ({ features, originalEvent }) => void this.openCluster(features![0], originalEvent));
    map.on('mouseenter', circles, () => (map.getCanvas().style.cursor = 'pointer'));
    map.on('mouseleave', circles, () => (map.getCanvas().style.cursor = ''));
    map.on('render', () => this.alignMarkers());
    map.on('idle', () => this.letFocusIn());
    // Only movements that the user has caused have an `originalEvent`.
    map.on('moveend', ({ originalEvent }) => originalEvent && this.reportView());
  }

  showPlaces(places: Entity[]): void {
    this.places = neighboursById(places);
    void this.map.getSource<GeoJSONSource>(source)!.setData(placePoints(places));
  }

  showUser(user: User | null | undefined, { lat, lon }: Location): void {
    this.userMarker?.remove();
    this.userMarker = this.mark(getUserMarker(user), { lat, lon });
  }

  showCities(cities: City[]): void {
    this.cityMarkers.forEach((marker) => marker.remove());
    this.cityMarkers = cities.map((city) => {
      const element = getCityMarker(city);
      element.addEventListener('click', () => this.actions.openCity(city));
      return this.mark(element, city.location!);
    });
    this.letFocusIn();
  }

  moveTo({ points, zoom = this.map.getZoom(), atOnce }: View): void {
    if (points.length < 2) {
      if (points.length) this.map.easeTo({ center: lngLat(points[0]), zoom, animate: !atOnce });
      return;
    }
    const box = new this.kit.LngLatBounds();
    points.forEach((point) => box.extend(lngLat(point)));
    this.map.fitBounds(box, { padding: clearOfControls, maxZoom: 16, animate: !atOnce });
  }

  /** Whether any of the points is visible, and not hidden behind the controls. */
  shows(points: Location[]): boolean {
    const { clientWidth, clientHeight } = this.map.getContainer();
    const { top, bottom, left, right } = clearOfControls;
    return points.some((point) => {
      const { x, y } = this.map.project(lngLat(point));
      return x >= left && x <= clientWidth - right && y >= top && y <= clientHeight - bottom;
    });
  }

  remove(): void {
    this.map.remove();
  }

  private mark(element: HTMLElement, location: Location): Marker {
    return new this.kit.Marker({ element }).setLngLat(lngLat(location)).addTo(this.map);
  }

  private async openCluster({ properties, geometry }: GeoJSON.Feature, originalEvent: MouseEvent): Promise<void> {
    const center = (geometry as GeoJSON.Point).coordinates as [number, number];
    const places = this.map.getSource<GeoJSONSource>(source)!;
    const cluster = properties!['cluster_id'] as number;
    // The call fails if the cluster has just disappeared.
    const [first] = await places.getClusterLeaves(cluster, 1, 0).catch(() => []);
    const neighbours = this.places.get(first?.properties!['id'] as string);
    if (neighbours?.length === properties!['point_count']) return this.actions.openNeighbours(neighbours!);
    const zoom = await places.getClusterExpansionZoom(cluster).catch(() => null);
    if (zoom) this.map.easeTo({ center, zoom }, { originalEvent });
  }

  /** Shows markers for the venues outside clusters. Neighbouring map tiles may contain the same venue twice. */
  private alignMarkers(): void {
    if (!this.map.isSourceLoaded(source)) return;
    const features = this.map.querySourceFeatures(source, { filter: ['!', ['has', 'point_count']] });
    const found = features.map(({ properties }) => this.places.get(properties['id'] as string));
    const single = new Map(found.flatMap((places) => (places ? [[markerId(places), places]] : [])));
    for (const id of this.markersOnScreen) if (!single.has(id)) this.markers.get(id)!.remove();
    for (const [id, places] of single) {
      if (!this.markersOnScreen.has(id)) this.keptMarker(id, places).addTo(this.map);
    }
    this.markersOnScreen = new Set(single.keys());
  }

  /**
   * Returns the marker for the venues at one address. Markers are cached, so that they are visible at once when the
   * user moves the map back.
   */
  private keptMarker(id: string, places: Entity[]): Marker {
    const kept = this.markers.get(id);
    if (kept) return kept;
    const [place] = places;
    const isAlone = places.length === 1;
    const element = isAlone ? getCustomMarker(place) : getNeighboursMarker(places);
    element.addEventListener('click', () =>
      isAlone ? this.actions.openPlace(place) : this.actions.openNeighbours(places),
    );
    const marker = new this.kit.Marker({ element }).setLngLat(lngLat(place.location!));
    this.markers.set(id, marker);
    return marker;
  }

  /** Lets the keyboard reach only the visible markers, not cities a continent away. */
  private letFocusIn(): void {
    const bounds = this.map.getBounds();
    for (const marker of [...this.markers.values(), ...this.cityMarkers])
      marker.getElement().tabIndex = bounds.contains(marker.getLngLat()) ? 0 : -1;
  }

  private reportView(): void {
    const { lat, lng } = this.map.getCenter();
    this.actions.viewChanged({ lat, lon: lng }, this.map.getZoom());
  }
}

const markerId = (places: Entity[]) => places.map(({ id }) => id).join();

const lngLat = ({ lat, lon }: Location): [number, number] => [lon, lat];
