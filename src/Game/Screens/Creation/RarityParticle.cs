using Korvu.Engine.Effects;

namespace Korvu.Game.Screens.Creation;

/// <summary>The effect that reveals a trait of a certain rarity.</summary>
public sealed record RarityParticle(KorvuRarityEnum rarity, ParticleSystem particleEffect, float playbackTime);
