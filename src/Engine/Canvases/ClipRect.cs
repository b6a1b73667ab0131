namespace Korvu.Engine.Canvases;

/// <summary>Clips its object and all children to the object's rectangle.</summary>
public sealed class ClipRect : Component;
