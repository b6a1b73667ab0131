using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Gives the player a random new Korvu.</summary>
public sealed class CreateKorvu(PlayerStore players, Rewards rewards) : PlayerFunction(players)
{
    protected override object? Run(Player player)
    {
        var cost = player.OwnedKorvu.All.Any() ? ServerConstants.KORVU_ZOZOVE_COST : 0;
        player.SpendZozove(cost);
        var newKorvu = rewards.GrantKorvu(player);
        return new CreateKorvuResultData
        {
            newKorvu = newKorvu, korvuZozoveCost = cost, korvuSlots = player.KorvuSlots,
        };
    }

    // Every failure is reported as Cheated, because the game shows an error only for this result.
    protected override string WriteAnswer(ResultsType results, object? record, string message) =>
        base.WriteAnswer(results == ResultsType.Failed ? ResultsType.Cheated : results, record, message);
}
