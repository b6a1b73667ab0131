using Korvu.Cards;
using Korvu.Game.Screens.Battle.Previews;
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
        static TurnHistoryManager.TurnAction? Power() => Latest(static action => action.korvPowerUsed);
        arena.PlayUntil(static () => Power() is { targets.Count: > 0 });
        Assert.Equal([new(Enemy.photonID, TurnHistoryManager.NoCard)], Power()!.targets);
    }

    [Fact]
    public void Whoever_looked_away_is_told_what_came_of_each_deed_until_he_acts()
    {
        using var arena = new Arena();
        var missed = arena.World.FindAll<MissedTurn>(includeInactive: true).Single().Object;
        var before = Standing();
        GameplayService.Instance!.gameplayController!.StopTurn(Own);
        arena.PlayUntil(() => !missed.IsActive);
        arena.PlayUntil(() => missed.IsActive);

        var (his, own) = (Arena.Screen.GetTurnHistory[^2], Arena.Screen.GetTurnHistory[^1]);
        Assert.True(own.isPlayerTurn && !his.isPlayerTurn);
        var told = his.turnActions.Concat(own.turnActions).SelectMany(static action => action.outcomes).ToList();
        foreach (var (who, life) in before)
            Assert.Equal(Standing().GetValueOrDefault(who) - life, told.Where(outcome => outcome.who.instanceID == who).Sum(static outcome => outcome.life));
        var fallen = told.Where(static outcome => outcome.fate == Fate.Falls).Select(static outcome => outcome.who.instanceID).ToList();
        Assert.Equal(before.Keys.Except(Standing().Keys).Order(), fallen.Order());
        Assert.NotEmpty(fallen);
        // Who fell stands with the blow, and not once more by himself.
        Assert.DoesNotContain(his.Deeds, static action => action.actionType == TurnHistoryManager.ActionType.MoveToGraveyard);

        Play(arena, ChiliWraps, null);
        arena.Play(1);
        Assert.False(missed.IsActive);

        static Dictionary<int, int> Standing() => Own.namedZones[GameZonesEnum.Board].cards.Concat(Enemy.namedZones[GameZonesEnum.Board].cards)
            .ToDictionary(static card => card.instanceId, static card => card.namedStats[CardStatsEnum.Life].effectiveValue);
    }

    /// <summary>Other cards may answer, and stand in the history behind it.</summary>
    static TurnHistoryManager.TurnAction? Latest(Func<TurnHistoryManager.TurnAction, bool> isMeant) => Arena.Screen.GetTurnHistory[^1].turnActions.LastOrDefault(isMeant);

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
            // A full hand would take neither this card nor those that it draws.
            var hand = holder.namedZones[GameZonesEnum.Hand];
            while (hand.cards.Count > 5)
                hand.RemoveCard(hand.cards[0]);
            hand.AddCard(card);
        }
        ((Player)Own.player).TryPlayCard(Arena.Screen.AddCardToHand(card)!.Get<CardView>()!, target);
        TurnHistoryManager.TurnAction? Play() => Latest(action => action.actionType == TurnHistoryManager.ActionType.PlayHandCard && action.cardID1.id == id);
        arena.PlayUntil(() => Play() is not null && GameplayService.ActionQueue.IsIdle && GameplayService.steps.IsSettled);
        return Play()!.targets;
    }
}
