namespace Korvu.Game.PlayerData;

/// <summary>Where a reward comes from.</summary>
public enum RewardOpeningTypes
{
    KorvuTraitOpening = 0, KorvuDisciplineOpening = 1, ChestOpening = 2, CardPackOpening = 3,
}
