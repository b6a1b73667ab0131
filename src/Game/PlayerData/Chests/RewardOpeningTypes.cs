/*
 * Kinds of reward opening, passed to IRewardOpening along with the chest.
 */
namespace Korvu.Game.PlayerData;

public enum RewardOpeningTypes
{
    KorvuTraitOpening = 0, KorvuDisciplineOpening = 1, ChestOpening = 2, CardPackOpening = 3,
}
