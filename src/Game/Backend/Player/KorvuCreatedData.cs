namespace Korvu.Game.Backend;

/// <summary>The result of recruiting a Korvu.</summary>
public sealed class KorvuCreatedData
{
    public bool noKorvuAvailable;
    public int newKorvuID;
    public List<RewardData> allTraitRewards = [];
}
