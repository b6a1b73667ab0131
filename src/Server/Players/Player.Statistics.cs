namespace Korvu.Server.Players;

public sealed partial class Player
{
    /// <summary>Pays Zozove and adds it to the total amount spent.</summary>
    public void Spend(int zozove, string? alsoCountedAs = null)
    {
        Wallet.Pay(VirtualCurrencies.Zozove, zozove);
        Count(UserStatisticKeys.TotalZozoveSpent, zozove);
        if (alsoCountedAs != null)
            Count(alsoCountedAs, zozove);
    }

    void Count(string statistic, int amount) =>
        Statistics[statistic] = (int)Math.Min((long)Statistics.GetValueOrDefault(statistic) + amount, int.MaxValue);
}
