namespace Korvu.Game.Backend;

/// <summary>The creature that was recruited, if there was one.</summary>
public sealed class KorvuCreatedData
{
    public bool noKorvuAvailable;
    public int newKorvuID;
    public List<RewardData> allTraitRewards = [];
}
