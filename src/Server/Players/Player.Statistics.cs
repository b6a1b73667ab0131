namespace Korvu.Server.Players;

public sealed partial class Player
{
    /// <summary>Pays Zozove, a currency, and adds the amount to the statistics.</summary>
    public void SpendZozove(int amount, string? additionalStatistic = null)
    {
        Wallet.Pay(VirtualCurrencies.Zozove, amount);
        AddToStatistic(UserStatisticKeys.TotalZozoveSpent, amount);
        if (additionalStatistic != null)
            AddToStatistic(additionalStatistic, amount);
    }

    void AddToStatistic(string statistic, int amount) =>
        Statistics[statistic] = (int)Math.Min((long)Statistics.GetValueOrDefault(statistic) + amount, int.MaxValue);
}
