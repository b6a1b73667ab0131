namespace Korvu.Game.PlayerData;

/// <summary>What rewards come out of.</summary>
public enum RewardOpeningTypes { KorvuTraitOpening = 0, KorvuDisciplineOpening = 1, ChestOpening = 2, CardPackOpening = 3 }
