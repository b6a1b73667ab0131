namespace Korvu.Game.PlayerData;

/// <summary>The panel on which chests and packs open.</summary>
public interface IRewardOpening
{
    void SetRewards(List<RewardData> allRewards);

    void StartOpeningSequence_Chest(RewardOpeningTypes type, TrackedChest chest);
}
