namespace Korvu.Server.Players;

public sealed partial class Player
{
    /// <summary>Pays Zozove, a currency, and adds the amount to the statistics.</summary>
    public void SpendZozove(int zozove, string? additionalStatistic = null)
    {
        Wallet.Pay(VirtualCurrencies.Zozove, zozove);
        AddToStatistic(UserStatisticKeys.TotalZozoveSpent, zozove);
        if (additionalStatistic != null)
            AddToStatistic(additionalStatistic, zozove);
    }

    void AddToStatistic(string statistic, int amount) =>
        Statistics[statistic] = (int)Math.Min((long)Statistics.GetValueOrDefault(statistic) + amount, int.MaxValue);
}
