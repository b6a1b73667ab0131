using Korvu.Cards;
using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Game.Tests.Battle.Board;

public sealed class TurnHistoryTests
{
    const int SpinKick = 435, ChiliWraps = 305, QuarterlyReport = 278;

    static PlayerInfo Own => Arena.Own;

    static PlayerInfo Enemy => Arena.Enemy;

    [Fact]
    public void The_history_tells_whom_a_card_and_a_power_have_reached()
    {
        using var arena = new Arena();
        var struck = Enemy.namedZones[GameZonesEnum.Board].cards[0];
        Assert.Equal([struck.instanceId], Play(arena, SpinKick, TargetData.Card(struck)).Select(static target => target.instanceID));

        var fighters = Own.namedZones[GameZonesEnum.Board].cards.Concat(Enemy.namedZones[GameZonesEnum.Board].cards).Select(static card => card.instanceId).Order().ToArray();
        Assert.Equal(fighters, Play(arena, ChiliWraps, null).Select(static target => target.instanceID).Order());

        // Whoever draws aims at nobody.
        Assert.Empty(Play(arena, QuarterlyReport, null));

        GameplayService.ActionQueue.QueueAction(new ActionQueueItem(((Player)Own.player).ActivatePower(Own, new TargetData())));
        arena.PlayUntil(() => Last is { korvPowerUsed: true, targets.Count: > 0 });
        Assert.Equal([new(Enemy.photonID, TurnHistoryManager.NoCard)], Last!.targets);
    }

    /// <summary>What a player has done last.</summary>
    static TurnHistoryManager.TurnAction? Last =>
        Arena.Screen.GetTurnHistory[^1].turnActions.LastOrDefault(static action => action.actionType != TurnHistoryManager.ActionType.MoveToGraveyard);

    /// <summary>Plays a new card that the player can pay, and answers with whom it has reached.</summary>
    static List<TurnHistoryManager.Target> Play(Arena arena, int id, TargetData? target)
    {
        RuntimeCard card = null!;
        foreach (var copy in new[] { MasterServerManager.Instance!.gameState, GameplayService.gameState })
        {
            var holder = copy.GetPlayer(Own.photonID)!;
            holder.namedStats[PlayerStatsEnum.Mana].baseValue = 10;
            card = holder.CreateRuntimeCard(new CardID(id, false))!;
            card.instanceId = 200_000 + id;
            copy.effectSolver!.SetTriggers(card);
            holder.namedZones[GameZonesEnum.Hand].AddCard(card);
        }
        ((Player)Own.player).TryPlayCard(Arena.Screen.AddCardToHand(card)!.Get<CardView>()!, target);
        arena.PlayUntil(() => Last?.cardID1.id == id && GameplayService.ActionQueue.IsIdle && GameplayService.steps.IsSettled);
        return Last!.targets;
    }
}
