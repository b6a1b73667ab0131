namespace Korvu.Engine.Canvases;

/// <summary>Clips all graphics below its object to its rectangle.</summary>
public sealed class ClipRect : Component;
