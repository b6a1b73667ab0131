namespace Korvu.Game.Creatures.Assembly;

public sealed record KorvuTextureSwap(KorvuRenders ren, Material newMaterial);
