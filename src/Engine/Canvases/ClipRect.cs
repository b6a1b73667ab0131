namespace Korvu.Engine.Canvases;

/// <summary>Hides what lies below its object and reaches beyond its rectangle.</summary>
public sealed class ClipRect : Component;
