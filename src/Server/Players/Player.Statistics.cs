using Korvu.Records.Backend;

namespace Korvu.Server.Players;

public sealed partial class Player
{
    /// <summary>Pays Zozove and counts it towards what the player ever spent.</summary>
    public void Spend(int zozove, string? alsoCountedAs = null)
    {
        Wallet.Pay(VirtualCurrencies.Zozove, zozove);
        Count(UserStatisticKeys.TotalZozoveSpent, zozove);
        if (alsoCountedAs != null)
            Count(alsoCountedAs, zozove);
    }

    /// <summary>Notes that something cannot have been right.</summary>
    public void Flag()
    {
        Count(UserStatisticKeys.SuspiciousActivity, 1);
        Count(UserStatisticKeys.SuspiciousActivityPerpetual, 1);
    }

    /// <summary>Counts a ranked match that was left without a result as lost.</summary>
    public void SettleAbandonedMatch()
    {
        if (!RankedConnection.isConnectedToRankedGame)
            return;
        RankedConnection.isConnectedToRankedGame = false;
        Core.playerRankData.GameLost();
        Core.playerStatsData.victoryStreak = 0;
        Core.playerStatsData.gamesPlayed++;
        GameStart.startTime = default;
    }

    void Count(string statistic, int amount) =>
        Statistics[statistic] = (int)Math.Min((long)Statistics.GetValueOrDefault(statistic) + amount, int.MaxValue);
}
