using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Recruits a random creature. The first one is free.</summary>
public sealed class CreateKorvu(PlayerStore players, Rewards rewards) : PlayerFunction(players)
{
    protected override object? Run(Player player)
    {
        var cost = player.Creatures.All.Any() ? ServerConstants.KORVU_ZOZOVE_COST : 0;
        player.Spend(cost);
        var creature = rewards.GrantCreature(player);
        return new CreateKorvuResultData { newKorvu = creature, korvuZozoveCost = cost, korvuSlots = player.Slots };
    }

    // After a refusal, the game shows its error page only for the result Cheated.
    protected override string Answer(ResultsType results, object? record, string message) =>
        base.Answer(results == ResultsType.Failed ? ResultsType.Cheated : results, record, message);
}
