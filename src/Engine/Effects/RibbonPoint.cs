/*
 * One cross-section of a ribbon, with half of Width on either side of Position.
 */
namespace Korvu.Engine.Effects;

readonly record struct RibbonPoint(Vector3 Position, float Width, Color32 Color, Vector2 UvLeft, Vector2 UvRight);
