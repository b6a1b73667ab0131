namespace Korvu.Game.Creatures.Assembly;

/// <summary>A new material for a group of meshes.</summary>
public sealed record KorvuTextureSwap(KorvuRenders ren, Material newMaterial);
