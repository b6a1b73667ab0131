namespace Korvu.Engine.Canvases;

/// <summary>The object and its children are only visible within the object's rectangle.</summary>
public sealed class ClipRect : Component;
