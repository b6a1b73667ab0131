namespace Korvu.Game.PlayerData;

/// <summary>The panel on which the player opens a chest.</summary>
public interface IRewardOpening
{
    void SetRewards(List<RewardData> allRewards);

    void StartOpeningSequence_Chest(RewardOpeningTypes type, TrackedChest chest);
}
