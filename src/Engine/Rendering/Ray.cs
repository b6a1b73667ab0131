namespace Korvu.Engine.Rendering;

/// <summary>A half line, such as the one below the pointer.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction);
