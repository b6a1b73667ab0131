using Korvu.Engine.Effects;

namespace Korvu.Game.Screens.Creation;

/// <summary>The particle effect for a trait of a rarity, with its duration in seconds.</summary>
public sealed record RarityParticle(KorvuRarityEnum rarity, ParticleSystem particleEffect, float playbackTime);
