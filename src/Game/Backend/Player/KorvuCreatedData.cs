namespace Korvu.Game.Backend;

/// <summary>The result of recruiting a creature.</summary>
public sealed class KorvuCreatedData
{
    public bool noKorvuAvailable;
    public int newKorvuID;
    public List<RewardData> allTraitRewards = [];
}
