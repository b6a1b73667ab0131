/*
 * Spends Zozove and counts the amount in the player's statistics, in a total and optionally under
 * a second key.
 */
namespace Korvu.Server.Players;

public sealed partial class Player
{
    public void SpendZozove(int amount, string? additionalStatisticKey = null)
    {
        // Pay comes first because it throws when the balance is too small, and then nothing is
        // counted.
        Wallet.Pay(VirtualCurrencies.Zozove, amount);
        AddToStatistic(UserStatisticKeys.TotalZozoveSpent, amount);
        if (additionalStatisticKey != null)
            AddToStatistic(additionalStatisticKey, amount);
    }

    void AddToStatistic(string statisticKey, int amount) =>
        Statistics[statisticKey] =
            (int)Math.Min((long)Statistics.GetValueOrDefault(statisticKey) + amount, int.MaxValue);
}
