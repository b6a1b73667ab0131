using Korvu.Engine.Effects;

namespace Korvu.Game.Screens.Creation;

/// <summary>The particle effect when a trait of this rarity is revealed, with its duration in seconds.</summary>
public sealed record RarityParticle(KorvuRarityEnum rarity, ParticleSystem particleEffect, float playbackTime);
