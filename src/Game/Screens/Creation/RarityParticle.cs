using Korvu.Engine.Effects;

namespace Korvu.Game.Screens.Creation;

/// <summary>What bursts when a trait of that rarity appears, and for how long.</summary>
public sealed record RarityParticle(KorvuRarityEnum rarity, ParticleSystem particleEffect, float playbackTime);
