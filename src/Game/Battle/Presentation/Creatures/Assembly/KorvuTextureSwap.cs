/*
 * Pairs a KorvuRenders value with the new material for it.
 */
using Korvu.Engine.Rendering;

namespace Korvu.Game.Battle.Presentation.Creatures.Assembly;

public sealed record KorvuTextureSwap(KorvuRenders ren, Material newMaterial);
