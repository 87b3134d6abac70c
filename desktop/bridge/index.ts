/*
 * Offers the platform object as soon as it is loaded; `exposePlatform` decides whether this
 * document gets it.
 */
import { exposePlatform } from "./expose";

exposePlatform();
