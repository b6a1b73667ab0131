namespace Korvu.Game.PlayerData;

/// <summary>The panel that shows how a chest or a pack is opened.</summary>
public interface IRewardOpening
{
    void SetRewards(List<RewardData> allRewards);

    void StartOpeningSequence_Chest(RewardOpeningTypes type, TrackedChest chest);
}
