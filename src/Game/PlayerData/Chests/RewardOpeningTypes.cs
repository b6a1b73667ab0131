namespace Korvu.Game.PlayerData;

/// <summary>What the player opens to receive rewards.</summary>
public enum RewardOpeningTypes
{
    KorvuTraitOpening = 0, KorvuDisciplineOpening = 1, ChestOpening = 2, CardPackOpening = 3,
}
