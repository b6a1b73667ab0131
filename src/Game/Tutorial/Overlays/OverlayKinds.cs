namespace Korvu.Game.Tutorial.Overlays;

/// <summary>A position arrow points at one object, and a direction arrow leads from one object to another.</summary>
public enum OverlayType { Callout = 0, PositionArrow = 1, DirectionArrow = 2, TextLabel = 3, Highlight = 4 }

/// <summary>The direction in which an overlay points.</summary>
public enum UIOverlayOrientation { None = 0, Left = 1, Right = 2, Up = 3, Down = 4 }
