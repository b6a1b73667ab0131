/*
 * Carries the outcome of User.CreateKorvu; newKorvuID stays 0 without success.
 */
namespace Korvu.Game.Backend;

public sealed class KorvuCreatedData
{
    public bool noKorvuAvailable;
    public int newKorvuID;
    public List<RewardData> allTraitRewards = [];
}
