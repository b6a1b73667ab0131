using Korvu.Engine.Text;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Battle.History;
using Korvu.Game.Screens.Battle.Previews;

namespace Korvu.Board.Tests;

public sealed class TurnHistoryTests
{
    const int SpinKick = 435, ChiliWraps = 305, QuarterlyReport = 278, ColdNose = 20, KickingClass = 463,
        BodyShot = 484, Spacewalk = 303, LoudKihap = 454, FoxfireFury = 40,
        ConsolationBiscuit = 0, SewItTogether = 43, WeAreNotLost = 395, TrainingStick = 5, TuckedIn = 94,
        KicksTrees = 479, Puppy = 2, Staredown = 116, SitStayGood = 131, LidAndLadle = 329, CrownJeweller = 369,
        CardTrick = 352, FiveMoreMinutes = 90;

    static PlayerInfo Own => Arena.Own;

    static PlayerInfo Enemy => Arena.Enemy;

    [Fact]
    public void The_history_shows_the_targets_of_cards_and_powers()
    {
        using var arena = new Arena();
        var struck = Enemy.board.cards[0];
        Assert.Equal([struck.instanceId],
            Play(arena, SpinKick, TargetData.Card(struck)).Select(static target => target.instanceID));

        var fighters = Own.board.cards.Concat(Enemy.board.cards)
            .Select(static card => card.instanceId).Order().ToArray();
        Assert.Equal(fighters, Play(arena, ChiliWraps, null).Select(static target => target.instanceID).Order());

        // Drawing cards has no target.
        Assert.Empty(Play(arena, QuarterlyReport, null));

        GameplayService.ActionQueue.QueueAction(new ActionQueueItem(((Player)Own.player).ActivatePower(
            Own, new TargetData())));
        static TurnHistoryManager.TurnAction? Power() => Latest(static action => action.korvPowerUsed);
        arena.PlayUntil(static () => Power() is { targets.Count: > 0 });
        Assert.Equal([new(Enemy.photonID, TurnHistoryManager.NoCard)], Power()!.targets);
    }

    [Fact]
    public void A_player_who_looked_away_sees_all_results_until_the_next_action()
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
            Assert.Equal(Standing().GetValueOrDefault(who) - life,
                told.Where(outcome => outcome.target.instanceID == who).Sum(static outcome => outcome.life));
        var fallen = told.Where(static outcome => outcome.cardChange == CardChange.Removed)
            .Select(static outcome => outcome.target.instanceID).ToList();
        Assert.Equal(before.Keys.Except(Standing().Keys).Order(), fallen.Order());
        Assert.NotEmpty(fallen);
        // A fighter that was defeated is shown with the attack, and not a second time as an entry of its own.
        Assert.DoesNotContain(his.ShownActions,
            static action => action.actionType == TurnHistoryManager.ActionType.MoveToGraveyard);

        Play(arena, ChiliWraps, null);
        arena.Play(1);
        Assert.False(missed.IsActive);

        static Dictionary<int, int> Standing() => Own.board.cards.Concat(Enemy.board.cards)
            .ToDictionary(static card => card.instanceId, static card => card.life.effectiveValue);
    }

    [Fact]
    public void Turns_that_passed_without_the_player_are_summarised_together()
    {
        using var arena = new Arena();
        var strip = arena.World.FindAll<MissedTurn>(includeInactive: true).Single().Object;
        var before = OpponentsTurns();
        for (var turn = 1; turn <= 2; turn++)
            WaitForNext(static () => GameplayService.Instance!.gameplayController!.StopTurn(Own));
        Assert.Equal(before + 2, OpponentsTurns());

        // A player who ended the turn himself was present, and has read everything before it.
        WaitForNext(arena.World.FindAll<PNL_GameplayUI>().Single().UI_EndTurnButton);
        Assert.Equal(1, OpponentsTurns());

        static int OpponentsTurns() =>
            MissedTurn.FindMissedTurns(Arena.Screen.GetTurnHistory).Count(static turn => !turn.isPlayerTurn);

        void WaitForNext(Action end)
        {
            end();
            arena.PlayUntil(() => !strip.IsActive);
            arena.PlayUntil(() => strip.IsActive);
        }
    }

    [Fact]
    public void Defeated_and_unhurt_fighters_are_marked_as_such()
    {
        using var arena = new Arena();
        var (victim, tough) = (Enemy.board.cards[0], Enemy.board.cards[^1]);
        foreach (var copy in Copies)
            copy.GetPlayer(Enemy.photonID)!.GetZoneCard(GameZonesEnum.Board, tough.instanceId)!
                .AddKeyword((int)CardPassivesEnum.Tough, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);

        Play(arena, BodyShot, TargetData.Card(victim));
        Assert.Equal("KO", Told(BodyShot, victim));
        Play(arena, ChiliWraps, null);
        Assert.Equal("0", Told(ChiliWraps, tough));

        // An effect that happens some turns later is still listed under the card that caused it.
        Play(arena, Spacewalk, TargetData.Card(tough));
        Play(arena, FiveMoreMinutes, null);
        GameplayService.Instance!.gameplayController!.StopTurn(Own);
        arena.PlayUntil(() => !Enemy.board.cards.Contains(tough) && GameplayService.steps.IsIdle);
        arena.Play(0.5f);
        var deed = Arena.Screen.GetTurnHistory.SelectMany(static turn => turn.turnActions)
            .Single(action => action.outcomes.Exists(outcome => outcome.target.instanceID == tough.instanceId
                && outcome.cardChange == CardChange.Removed));
        Assert.Equal((Spacewalk, "KO"),
            (deed.cardID1.id, deed.outcomes.Single(static outcome => outcome.cardChange == CardChange.Removed).Text));
        arena.PlayUntil(static () => Arena.Screen.GetTurnHistory is [.., { isPlayerTurn: true }]
            && GameplayService.steps.IsIdle);
        arena.Play(0.5f);
        var draw = MissedTurn.FindMissedTurns(Arena.Screen.GetTurnHistory).SelectMany(static turn => turn.turnActions)
            .Single(static action => action.cardID1.id == FiveMoreMinutes);
        Assert.Equal(2,
            draw.outcomes.Single(static outcome => outcome.target.cardID == TurnHistoryManager.NoCard).cards);

        string Told(int card, RuntimeCard who)
        {
            arena.Play(0.5f);
            return Latest(action => action.cardID1.id == card)!.outcomes.Single(outcome =>
                outcome.target.instanceID == who.instanceId).Text;
        }
    }

    [Fact]
    public void Every_change_has_its_line()
    {
        using var arena = new Arena();
        var (struck, other) = (Enemy.board.cards[0], Enemy.board.cards[1]);
        foreach (var copy in Copies)
        {
            copy.GetPlayer(Enemy.photonID)!.GetZoneCard(GameZonesEnum.Board, struck.instanceId)!
                .AddKeyword((int)CardPassivesEnum.Block, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);
            // This card puts a puppy into the player's hand whenever its Attack rises.
            var holder = copy.GetPlayer(Own.photonID)!;
            var board = holder.board;
            board.RemoveCard(board.cards[^1]);
            board.AddCard(Make(copy, holder, KickingClass));
            board.RemoveCard(board.cards[0]);
            board.AddCard(Make(copy, holder, KicksTrees));
            board.RemoveCard(board.cards[0]);
        }
        arena.Play(0.5f);

        TurnHistoryManager.Target victim = new(Enemy.photonID, struck.cardId, struck.instanceId),
            hero = OwnCard(TurnHistoryManager.NoCard.id);
        foreach (var (card, target, who, isTold) in new (int, TargetData?,
            TurnHistoryManager.Target, Predicate<Outcome>)[]
        {
            (SpinKick, TargetData.Card(struck), victim, static told =>
                told.LostKeywords.Contains(CardPassivesEnum.Block) && told.life == 0),
            (ColdNose, TargetData.Card(struck), victim, static told =>
                told.GainedKeywords.Contains(CardPassivesEnum.Stun)),
            (Staredown, TargetData.Card(other), TurnHistoryManager.GetCardTarget(other), static told =>
                told.GainedKeywords.Contains(CardPassivesEnum.Stun)),
            // A permanent stun outweighs one that lasts for a turn.
            (SitStayGood, TargetData.Card(other), TurnHistoryManager.GetCardTarget(other), static told =>
                told.GainedKeywords.Contains(CardPassivesEnum.Stun)),
            (ConsolationBiscuit, null, hero, static told => told.mana == 2),
            (SewItTogether, TargetData.Card(Own.board.cards[^1]), OwnCard(KicksTrees), static told => told.IsInHand),
            (QuarterlyReport, null, hero, static told => told.cards > 0),
            (LidAndLadle, null, hero, static told => told is { armour: 2, life: 0 }),
            // It raises the Attack of Kicking Class, which then puts a puppy into the hand.
            (LoudKihap, null, OwnCard(Puppy), static told => told.IsInHand),
            (WeAreNotLost, null, OwnCard(TrainingStick), static told => told.cardChange == CardChange.Added),
            (TuckedIn, TargetData.Card(struck), victim, static told => told is { HasDelayedChange: true, Text: "KO" }),
        })
        {
            var before = Outcomes(^1).Count;
            Play(arena, card, target);
            arena.Play(0.5f);
            Assert.True(Outcomes(^1).Skip(before).Any(told => who.Matches(told.target) && isTold(told)),
                $"What card {card} does is not told.");
        }

        // An attacker may bring other fighters along. They were not attacked, and neither was the hero who holds the
        // weapon.
        var brought = Strike(Own.board.cards.Single(static card => card.cardId.id == KicksTrees)).Newcomers;
        Assert.Equal(TrainingStick, Assert.Single(brought).Card.id);
        var blow = Strike(Own.weapons.cards[0]);
        Assert.True(blow.WeaponOwner is { IsHero: true, IsOurs: true, Outcome.life: < 0 });
        Assert.All(blow.Targets, static who => Assert.False(who.IsHero));
        var deeds = HistoryEntry.Create(GameplayService.gameState, [Arena.Screen.GetTurnHistory[^1]]);
        Assert.All(deeds.SelectMany(static deed => deed.Targets),
            static who =>
                Assert.True(who.Outcome is { cardChange: CardChange.Removed } or { Text: not "" } || who.Outcome.Signs.Any(),
                    $"Card {who.Card.id} stands there for no reason."));

        // A fighter that misses a turn recovers at its end. This belongs to the turn that has just ended.
        var turns = Arena.Screen.GetTurnHistory.Count;
        GameplayService.Instance!.gameplayController!.StopTurn(Own);
        arena.PlayUntil(() => Arena.Screen.GetTurnHistory.Count == turns + 2);
        Assert.Contains(Outcomes(^2), told => told.target == victim
            && told.LostKeywords.Contains(CardPassivesEnum.Stun));
        Assert.False(struck.HasKeyword(CardPassivesEnum.Stun));
        // A bonus that lasts for one turn is gone afterwards.
        Assert.Contains(Outcomes(^3), static told => told is { attack: > 0, IsTemporary: true });
        Assert.DoesNotContain(Outcomes(^3), static told => told is { attack: > 0, IsTemporary: false }
            && told.target.photonViewID == Own.photonID);

        // The history explains why a fighter could attack at once, even after that ability has ended.
        var eager = Make(GameplayService.gameState, Own, FoxfireFury);
        eager.RemoveKeyword(CardPassivesEnum.Eager);
        var words = arena.World.FindAll<UI_RuntimeCardPreviewManager>(includeInactive: true).First().Explain(eager);
        Assert.Contains(KorvuStringGenerator.GetPassiveName((int)CardPassivesEnum.Eager),
            words.Select(static word => word.Name));

        HistoryEntry Strike(RuntimeCard striker)
        {
            var attacked = Enemy.board.cards.Last(static card => card.attack.effectiveValue is 1 or 2);
            ((Player)Own.player).SendFightCreatureMessage(striker, attacked).Apply();
            arena.PlayUntil(static () => GameplayService.steps.IsIdle);
            arena.Play(0.5f);
            return HistoryEntry.Create(GameplayService.gameState, [Arena.Screen.GetTurnHistory[^1]])
                .Last(static deed => deed.IsAttack);
        }

        static TurnHistoryManager.Target OwnCard(int id) => new(Own.photonID, new(id, false));

        static List<Outcome> Outcomes(Index turn) =>
            [.. Arena.Screen.GetTurnHistory[turn].turnActions.SelectMany(static action => action.outcomes)];
    }

    [Fact]
    public void A_new_fighter_that_was_changed_later_shows_both()
    {
        using var arena = new Arena();
        foreach (var copy in Copies)
        {
            var holder = copy.GetPlayer(Own.photonID)!;
            holder.mana.baseValue = 10;
            holder.korvPower = AbilityService.instance.CreateRuntimePower((int)KorvPower.LifeOfTheParty);
            var board = holder.board;
            while (board.cards.Count > 0)
                board.RemoveCard(board.cards[0]);
            board.AddCard(Make(copy, holder, CrownJeweller));
        }
        arena.Play(0.5f);
        GameplayService.ActionQueue.QueueAction(new ActionQueueItem(((Player)Own.player).ActivatePower(
            Own, new TargetData())));
        arena.PlayUntil(static () => Latest(static action => action.korvPowerUsed) is { IsInProgress: false });

        Assert.Equal((CardChange.Added, 0), Told(static action => action.korvPowerUsed));
        Assert.Equal((CardChange.None, 1), Told(static action => action.cardID1.id == CrownJeweller));

        static (CardChange, int) Told(Func<TurnHistoryManager.TurnAction, bool> isMeant)
        {
            var puppy = Latest(isMeant)!.outcomes.Single(static outcome => outcome.target.cardID.id == Puppy);
            return (puppy.cardChange, puppy.attack);
        }
    }

    [Fact]
    public void Changes_of_one_number_by_several_cards_are_shown_separately()
    {
        const int comebackKid = 482, sharpLittleTeeth = 480;
        using var arena = new Arena();
        RuntimeCard kid = null!, teeth = null!;
        foreach (var copy in Copies)
        {
            var (rival, holder) = (copy.GetPlayer(Enemy.photonID)!, copy.GetPlayer(Own.photonID)!);
            var board = rival.board;
            while (board.cards.Count > 1)
                board.RemoveCard(board.cards[^1]);
            // The weapon heals nobody who has full Life, and the fighter that it hits strikes back.
            board.cards[0].life.baseValue = 1;
            board.AddCard(kid = Make(copy, rival, comebackKid));
            // With a single point of Life left, the fighter recovers.
            kid.life.baseValue = 3;
            copy.effectSolver!.SetTriggers(kid);
            holder.weapons.cards.Clear();
            holder.weapons.AddCard(teeth = Make(copy, holder, sharpLittleTeeth));
        }
        arena.Play(0.5f);
        Play(arena, SpinKick, TargetData.Card(kid));
        arena.Play(0.5f);
        var deeds = Deeds();
        Assert.Equal(-2, deeds.Single(static deed => deed.Actor?.Card.id == SpinKick).Targets.Single().Outcome.life);
        Assert.Equal(5, deeds.Single(static deed => deed.Actor?.Card.id == comebackKid).Actor!.Outcome.life);

        ((Player)Own.player).SendFightCreatureMessage(teeth, Enemy.board.cards[0]).Apply();
        arena.PlayUntil(static () => GameplayService.steps.IsIdle);
        arena.Play(0.5f);
        var blow = Deeds()[^1];
        Assert.True(blow is { IsAttack: true, WeaponOwner.Outcome.life: < 0 });

        static List<HistoryEntry> Deeds() =>
            HistoryEntry.Create(GameplayService.gameState, [Arena.Screen.GetTurnHistory[^1]]);
    }

    [Fact]
    public void Earlier_damage_is_listed_before_the_attack_that_defeated_a_fighter()
    {
        const int firePoi = 457;
        using var arena = new Arena();
        RuntimeCard poi = null!;
        foreach (var copy in Copies)
        {
            var (rival, holder) = (copy.GetPlayer(Enemy.photonID)!, copy.GetPlayer(Own.photonID)!);
            // This is one point less than the flames and the attack take together.
            rival.board.cards[0].life.baseValue = 4;
            holder.weapons.cards.Clear();
            holder.weapons.AddCard(poi = Make(copy, holder, firePoi));
            copy.effectSolver!.SetTriggers(poi);
        }
        arena.Play(0.5f);
        var victim = Enemy.board.cards[0];
        ((Player)Own.player).SendFightCreatureMessage(poi, victim).Apply();
        arena.PlayUntil(static () => GameplayService.steps.IsIdle);
        arena.Play(0.5f);

        var told = HistoryEntry.Create(GameplayService.gameState, [Arena.Screen.GetTurnHistory[^1]])
            .SelectMany(deed => deed.Targets.Where(who => who.Outcome.target == TurnHistoryManager.GetCardTarget(victim))
                .Select(who => (deed.IsAttack, who.Outcome.life, who.Outcome.cardChange)));
        Assert.Equal([(false, -1, CardChange.None), (true, -3, CardChange.Removed)], told);
    }

    [Fact]
    public void A_card_that_strengthens_new_fighters_is_listed_with_them()
    {
        const int alphaBiter = 201;
        using var arena = new Arena();
        foreach (var copy in Copies)
        {
            var board = copy.GetPlayer(Own.photonID)!.board;
            while (board.cards.Count > 0)
                board.RemoveCard(board.cards[0]);
        }
        arena.Play(0.5f);
        Play(arena, alphaBiter, null);
        Play(arena, KicksTrees, null);
        arena.Play(0.5f);
        var deeds = HistoryEntry.Create(GameplayService.gameState, [Arena.Screen.GetTurnHistory[^1]]);
        Assert.Equal("", deeds.Single(static deed => deed.Actor?.Card.id == KicksTrees).Actor!.Outcome.Text);
        Assert.Equal(KicksTrees, deeds[^1].Targets.Single().Card.id);
        Assert.Equal(alphaBiter, deeds[^1].Actor!.Card.id);
    }

    [Fact]
    public void A_card_that_the_player_lost_is_named()
    {
        using var arena = new Arena();
        RuntimeCard trick = null!;
        foreach (var copy in Copies)
        {
            var rival = copy.GetPlayer(Enemy.photonID)!;
            var hand = rival.hand;
            while (hand.cards.Count > 0)
                hand.RemoveCard(hand.cards[0]);
            hand.AddCard(trick = Make(copy, rival, CardTrick));
        }
        var held = Own.hand.cards.Select(static card => card.instanceId).ToList();
        GameplayService.Instance!.gameplayController!.StopTurn(Own);
        arena.PlayUntil(static () => Enemy.isActivePlayer && GameplayService.steps.IsIdle);
        // At the beginning of a match, the turn itself brings too few cards.
        foreach (var copy in Copies)
            copy.GetPlayer(Enemy.photonID)!.mana.baseValue = 10;
        // The opponent may already have played it.
        ((AIPlayer)Enemy.player).TryToPlayCard(trick);
        arena.PlayUntil(static () => Trick() is { IsInProgress: false });

        var outcomes = Trick()!.outcomes;
        var lost = Assert.Single(outcomes, static outcome => outcome is { cards: < 0 });
        Assert.Equal(held.Except(Own.hand.cards.Select(static card => card.instanceId)), [lost.target.instanceID]);

        // The opponent's turn may have ended by then.
        static TurnHistoryManager.TurnAction? Trick() =>
            Arena.Screen.GetTurnHistory.SelectMany(static turn => turn.turnActions)
                .FirstOrDefault(static action => action.cardID1.id == CardTrick);
    }

    [Fact]
    public void The_history_lists_the_latest_action_first_and_each_turns_heading_last()
    {
        using var arena = new Arena();
        arena.World.Find<PNL_GameplayUI>()!.UI_TurnHistoryButton();
        var scroll = arena.World.Find<UI_TurnHistoryManager>()!;
        scroll.Show(GameplayService.gameState,
        [
            new(Own.photonID, true, [Card(SpinKick), Card(ChiliWraps)]),
            new(Enemy.photonID, false, []),
            new(Own.photonID, true, []),
            new(Enemy.photonID, false, [Card(ColdNose)]),
        ]);
        arena.Play(0.5f);
        string[] expected =
        [
            Name(ColdNose), KorvuStringGenerator.GetLocID(LocIDs.Battle_OpponentsTurn),
            Name(ChiliWraps), Name(SpinKick), KorvuStringGenerator.GetLocID(LocIDs.Battle_YourTurn),
        ];
        Assert.Equal(expected, scroll.Object.AllInChildren<TextMesh>()
            .OrderByDescending(static text => text.Object.Position.Y).Select(static text => text.Text)
            .Where(expected.Contains));

        static string Name(int card) => KorvuStringGenerator.GetCardName(card);

        static TurnHistoryManager.TurnAction Card(int id) =>
            new(TurnHistoryManager.ActionType.PlayHandCard, new(id, false), TurnHistoryManager.NoCard, false);
    }

    [Fact]
    public void A_full_strip_leaves_out_small_strikes()
    {
        const int own = 1, other = 2;
        TurnHistoryManager.TurnAction Strike(int card, int life, CardChange fate = CardChange.None) =>
            new(TurnHistoryManager.ActionType.AttackBoardCreature, new(card, false), new(Puppy, false), false)
            {
                outcomes = { new(new(own, new(Puppy, false), card), life: -life, cardChange: fate) },
            };
        var chili = new TurnHistoryManager.TurnAction(TurnHistoryManager.ActionType.PlayHandCard,
            new(ChiliWraps, false), TurnHistoryManager.NoCard, false);
        chili.outcomes.AddRange(Enumerable.Range(1, 8)
            .Select(static who => new Outcome(new(own, new(Puppy, false), who), life: -1)));
        var deeds = HistoryEntry.Create(GameplayService.gameState,
            [new(other, false,
                [chili, Strike(11, 1), Strike(12, 4), Strike(13, 2, CardChange.Removed), Strike(14, 1)])]);

        Assert.Equal(deeds, HistoryRow.ChooseEntries(deeds, 3000));
        Assert.Equal([ChiliWraps, 12, 13], HistoryRow.ChooseEntries(deeds, 1300).Select(static deed => deed.Actor!.Card.id));
        Assert.Equal([ChiliWraps], HistoryRow.ChooseEntries(deeds, 100).Select(static deed => deed.Actor!.Card.id));

        // After several turns, the last one has priority.
        deeds = HistoryEntry.Create(GameplayService.gameState,
            [new(other, false, [chili]), new(own, true, []),
                new(other, false, [Strike(11, 1), Strike(12, 2, CardChange.Removed)])]);
        Assert.Equal([12], HistoryRow.ChooseEntries(deeds, 500).Select(static deed => deed.Actor!.Card.id));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_last_entry_explains_the_end_of_the_match(bool isOutOfCards)
    {
        using var arena = new Arena();
        Assert.Null(End());
        foreach (var copy in Copies)
            copy.GetPlayer(Enemy.photonID)!.life.baseValue = 1;
        if (isOutOfCards)
        {
            MasterServerManager.Instance!.gameState.GetPlayer(Enemy.photonID)!.deck.cards.Clear();
            GameplayService.Instance!.gameplayController!.StopTurn(Own);
        }
        else
        {
            Play(arena, ChiliWraps, null);
            GameplayService.ActionQueue.QueueAction(new ActionQueueItem(((Player)Own.player).ActivatePower(
                Own, new TargetData())));
        }
        arena.PlayUntil(static () => GameplayService.gameState.gameEnded);
        arena.Play(5);

        var end = End()!;
        Assert.Equal((isOutOfCards, !isOutOfCards), (end.IsOutOfCards, end.Entries[^1].Power is not null));
        // The events that led to the end are listed before it.
        Assert.True(end.Entries.Count > 1);
        var fallen = end.Entries[^1].Targets.Single(static who => who.Outcome.cardChange == CardChange.Removed).Outcome;
        Assert.Equal((new(Enemy.photonID, TurnHistoryManager.NoCard), -1), (fallen.target, fallen.life));
        Assert.NotEmpty(end.KillerName);

        static MatchEnding? End() => MatchEnding.Create(GameplayService.gameState, Arena.Screen.GetTurnHistory);
    }

    static GameState[] Copies => [MasterServerManager.Instance!.gameState, GameplayService.gameState];

    static RuntimeCard Make(GameState copy, PlayerInfo holder, int id) =>
        PracticeMatch.CreateCard(copy, holder, id, 200_000 + id);

    /// <summary>Returns the latest matching entry. Cards that responded to it may be listed after it.</summary>
    static TurnHistoryManager.TurnAction? Latest(Func<TurnHistoryManager.TurnAction, bool> isMeant) =>
        Arena.Screen.GetTurnHistory[^1].turnActions.LastOrDefault(isMeant);

    /// <summary>Plays a new card that the player can pay for, and returns the targets that it reached.</summary>
    static List<TurnHistoryManager.Target> Play(Arena arena, int id, TargetData? target)
    {
        RuntimeCard card = null!;
        foreach (var copy in Copies)
        {
            var holder = copy.GetPlayer(Own.photonID)!;
            holder.mana.baseValue = 10;
            card = Make(copy, holder, id);
            // A full hand would have no room for this card or for those that it draws.
            var hand = holder.hand;
            while (hand.cards.Count > 5)
                hand.RemoveCard(hand.cards[0]);
            hand.AddCard(card);
        }
        ((Player)Own.player).TryPlayCard(Arena.Screen.AddCardToHand(card)!.Get<CardView>()!, target);
        TurnHistoryManager.TurnAction? Play() =>
            Latest(action => action.actionType == TurnHistoryManager.ActionType.PlayHandCard
                && action.cardID1.id == id);
        arena.PlayUntil(() => Play() is not null && GameplayService.ActionQueue.IsIdle
            && GameplayService.steps.IsIdle);
        return Play()!.targets;
    }
}
