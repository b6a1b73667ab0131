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
        var enemyFighter = Enemy.board.cards[0];
        Assert.Equal([enemyFighter.instanceId],
            Play(arena, SpinKick, TargetData.Card(enemyFighter)).Select(static target => target.instanceID));

        var fighters = Own.board.cards.Concat(Enemy.board.cards)
            .Select(static card => card.instanceId).Order().ToArray();
        Assert.Equal(fighters, Play(arena, ChiliWraps, null).Select(static target => target.instanceID).Order());

        // Drawing cards has no target.
        Assert.Empty(Play(arena, QuarterlyReport, null));

        GameplayService.ActionQueue.QueueAction(new ActionQueueItem(((Player)Own.player).ActivatePower(
            Own, new TargetData())));
        static TurnHistoryManager.TurnAction? Power() => FindLatest(static action => action.korvPowerUsed);
        arena.AdvanceUntil(static () => Power() is { targets.Count: > 0 });
        Assert.Equal([new(Enemy.photonID, TurnHistoryManager.NoCard)], Power()!.targets);
    }

    [Fact]
    public void A_player_who_looked_away_sees_all_results_until_the_next_action()
    {
        using var arena = new Arena();
        var missed = arena.World.FindAll<MissedTurn>(includeInactive: true).Single().Object;
        var before = GetLifeValues();
        GameplayService.Instance!.gameplayController!.StopTurn(Own);
        arena.AdvanceUntil(() => !missed.IsActive);
        arena.AdvanceUntil(() => missed.IsActive);

        var (opponentsTurn, own) = (Arena.Screen.GetTurnHistory[^2], Arena.Screen.GetTurnHistory[^1]);
        Assert.True(own.isPlayerTurn && !opponentsTurn.isPlayerTurn);
        var outcomes = opponentsTurn.turnActions.Concat(own.turnActions)
            .SelectMany(static action => action.outcomes).ToList();
        foreach (var (who, life) in before)
            Assert.Equal(GetLifeValues().GetValueOrDefault(who) - life,
                outcomes.Where(outcome => outcome.target.instanceID == who).Sum(static outcome => outcome.life));
        var fallen = outcomes.Where(static outcome => outcome.cardChange == CardChange.Removed)
            .Select(static outcome => outcome.target.instanceID).ToList();
        Assert.Equal(before.Keys.Except(GetLifeValues().Keys).Order(), fallen.Order());
        Assert.NotEmpty(fallen);
        // A fighter that was defeated is shown with the attack, and not a second time as an entry of its own.
        Assert.DoesNotContain(opponentsTurn.ShownActions,
            static action => action.actionType == TurnHistoryManager.ActionType.MoveToGraveyard);

        Play(arena, ChiliWraps, null);
        arena.Advance(1);
        Assert.False(missed.IsActive);

        static Dictionary<int, int> GetLifeValues() => Own.board.cards.Concat(Enemy.board.cards)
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
            arena.AdvanceUntil(() => !strip.IsActive);
            arena.AdvanceUntil(() => strip.IsActive);
        }
    }

    [Fact]
    public void Defeated_and_undamaged_fighters_are_marked()
    {
        using var arena = new Arena();
        var (victim, tough) = (Enemy.board.cards[0], Enemy.board.cards[^1]);
        foreach (var copy in Copies)
            copy.GetPlayer(Enemy.photonID)!.GetZoneCard(GameZonesEnum.Board, tough.instanceId)!
                .AddKeyword((int)CardPassivesEnum.Tough, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);

        Play(arena, BodyShot, TargetData.Card(victim));
        Assert.Equal("KO", GetOutcomeText(BodyShot, victim));
        Play(arena, ChiliWraps, null);
        Assert.Equal("0", GetOutcomeText(ChiliWraps, tough));

        // An effect that happens some turns later is listed under the card that caused it.
        Play(arena, Spacewalk, TargetData.Card(tough));
        Play(arena, FiveMoreMinutes, null);
        GameplayService.Instance!.gameplayController!.StopTurn(Own);
        arena.AdvanceUntil(() => !Enemy.board.cards.Contains(tough) && GameplayService.steps.IsIdle);
        arena.Advance(0.5f);
        var entry = Arena.Screen.GetTurnHistory.SelectMany(static turn => turn.turnActions)
            .Single(action => action.outcomes.Exists(outcome => outcome.target.instanceID == tough.instanceId
                && outcome.cardChange == CardChange.Removed));
        Assert.Equal((Spacewalk, "KO"),
            (entry.cardID1.id, entry.outcomes.Single(static outcome => outcome.cardChange == CardChange.Removed).Text));
        arena.AdvanceUntil(static () => Arena.Screen.GetTurnHistory is [.., { isPlayerTurn: true }]
            && GameplayService.steps.IsIdle);
        arena.Advance(0.5f);
        var draw = MissedTurn.FindMissedTurns(Arena.Screen.GetTurnHistory).SelectMany(static turn => turn.turnActions)
            .Single(static action => action.cardID1.id == FiveMoreMinutes);
        Assert.Equal(2,
            draw.outcomes.Single(static outcome => outcome.target.cardID == TurnHistoryManager.NoCard).cards);

        string GetOutcomeText(int card, RuntimeCard who)
        {
            arena.Advance(0.5f);
            return FindLatest(action => action.cardID1.id == card)!.outcomes.Single(outcome =>
                outcome.target.instanceID == who.instanceId).Text;
        }
    }

    [Fact]
    public void The_history_lists_every_kind_of_change()
    {
        using var arena = new Arena();
        var (enemyFighter, other) = (Enemy.board.cards[0], Enemy.board.cards[1]);
        foreach (var copy in Copies)
        {
            copy.GetPlayer(Enemy.photonID)!.GetZoneCard(GameZonesEnum.Board, enemyFighter.instanceId)!
                .AddKeyword((int)CardPassivesEnum.Block, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);
            // This card puts a puppy into the player's hand whenever its Attack rises.
            var holder = copy.GetPlayer(Own.photonID)!;
            var board = holder.board;
            board.RemoveCard(board.cards[^1]);
            board.AddCard(CreateCard(copy, holder, KickingClass));
            board.RemoveCard(board.cards[0]);
            board.AddCard(CreateCard(copy, holder, KicksTrees));
            board.RemoveCard(board.cards[0]);
        }
        arena.Advance(0.5f);

        TurnHistoryManager.Target victim = new(Enemy.photonID, enemyFighter.cardId, enemyFighter.instanceId),
            hero = OwnCard(TurnHistoryManager.NoCard.id);
        foreach (var (card, target, who, isExpected) in new (int, TargetData?,
            TurnHistoryManager.Target, Predicate<Outcome>)[]
        {
            (SpinKick, TargetData.Card(enemyFighter), victim, static outcome =>
                outcome.LostKeywords.Contains(CardPassivesEnum.Block) && outcome.life == 0),
            (ColdNose, TargetData.Card(enemyFighter), victim, static outcome =>
                outcome.GainedKeywords.Contains(CardPassivesEnum.Stun)),
            (Staredown, TargetData.Card(other), TurnHistoryManager.GetCardTarget(other), static outcome =>
                outcome.GainedKeywords.Contains(CardPassivesEnum.Stun)),
            // A permanent stun outweighs one that lasts for a turn.
            (SitStayGood, TargetData.Card(other), TurnHistoryManager.GetCardTarget(other), static outcome =>
                outcome.GainedKeywords.Contains(CardPassivesEnum.Stun)),
            (ConsolationBiscuit, null, hero, static outcome => outcome.mana == 2),
            (SewItTogether, TargetData.Card(Own.board.cards[^1]), OwnCard(KicksTrees),
                static outcome => outcome.IsInHand),
            (QuarterlyReport, null, hero, static outcome => outcome.cards > 0),
            (LidAndLadle, null, hero, static outcome => outcome is { armour: 2, life: 0 }),
            // Loud Kihap raises the Attack of Kicking Class, which then puts a puppy into the hand.
            (LoudKihap, null, OwnCard(Puppy), static outcome => outcome.IsInHand),
            (WeAreNotLost, null, OwnCard(TrainingStick), static outcome => outcome.cardChange == CardChange.Added),
            (TuckedIn, TargetData.Card(enemyFighter), victim, static outcome =>
                outcome is { HasDelayedChange: true, Text: "KO" }),
        })
        {
            var before = GetOutcomes(^1).Count;
            Play(arena, card, target);
            arena.Advance(0.5f);
            Assert.True(GetOutcomes(^1).Skip(before).Any(outcome => who.Matches(outcome.target) && isExpected(outcome)),
                $"What card {card} does is not listed.");
        }

        // An attacker may summon other fighters. They must not be listed as attacked, and neither must the hero who
        // attacks with the weapon.
        var newcomers = Attack(Own.board.cards.Single(static card => card.cardId.id == KicksTrees)).Newcomers;
        Assert.Equal(TrainingStick, Assert.Single(newcomers).Card.id);
        var attack = Attack(Own.weapons.cards[0]);
        Assert.True(attack.WeaponOwner is { IsHero: true, IsOurs: true, Outcome.life: < 0 });
        Assert.All(attack.Targets, static who => Assert.False(who.IsHero));
        var entries = HistoryEntry.Create(GameplayService.gameState, [Arena.Screen.GetTurnHistory[^1]]);
        Assert.All(entries.SelectMany(static entry => entry.Targets),
            static who =>
                Assert.True(who.Outcome is { cardChange: CardChange.Removed } or { Text: not "" }
                    || who.Outcome.Signs.Any(),
                    $"Card {who.Card.id} stands there for no reason."));

        // A stunned fighter recovers at the end of the turn. This is listed under the turn that has just ended.
        var turns = Arena.Screen.GetTurnHistory.Count;
        GameplayService.Instance!.gameplayController!.StopTurn(Own);
        arena.AdvanceUntil(() => Arena.Screen.GetTurnHistory.Count == turns + 2);
        Assert.Contains(GetOutcomes(^2), outcome => outcome.target == victim
            && outcome.LostKeywords.Contains(CardPassivesEnum.Stun));
        Assert.False(enemyFighter.HasKeyword(CardPassivesEnum.Stun));
        // A bonus that lasts for one turn is gone afterwards.
        Assert.Contains(GetOutcomes(^3), static outcome => outcome is { attack: > 0, IsTemporary: true });
        Assert.DoesNotContain(GetOutcomes(^3), static outcome => outcome is { attack: > 0, IsTemporary: false }
            && outcome.target.photonViewID == Own.photonID);

        // The preview explains why a fighter could attack immediately, even after that ability has ended.
        var eager = CreateCard(GameplayService.gameState, Own, FoxfireFury);
        eager.RemoveKeyword(CardPassivesEnum.Eager);
        var words = arena.World.FindAll<UI_RuntimeCardPreviewManager>(includeInactive: true).First().Explain(eager);
        Assert.Contains(KorvuStringGenerator.GetPassiveName((int)CardPassivesEnum.Eager),
            words.Select(static word => word.Name));

        HistoryEntry Attack(RuntimeCard striker)
        {
            var attacked = Enemy.board.cards.Last(static card => card.attack.effectiveValue is 1 or 2);
            ((Player)Own.player).SendFightCreatureMessage(striker, attacked).Apply();
            arena.AdvanceUntil(static () => GameplayService.steps.IsIdle);
            arena.Advance(0.5f);
            return HistoryEntry.Create(GameplayService.gameState, [Arena.Screen.GetTurnHistory[^1]])
                .Last(static entry => entry.IsAttack);
        }

        static TurnHistoryManager.Target OwnCard(int id) => new(Own.photonID, new(id, false));

        static List<Outcome> GetOutcomes(Index turn) =>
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
            board.AddCard(CreateCard(copy, holder, CrownJeweller));
        }
        arena.Advance(0.5f);
        GameplayService.ActionQueue.QueueAction(new ActionQueueItem(((Player)Own.player).ActivatePower(
            Own, new TargetData())));
        arena.AdvanceUntil(static () => FindLatest(static action => action.korvPowerUsed) is { IsInProgress: false });

        Assert.Equal((CardChange.Added, 0), GetPuppyOutcome(static action => action.korvPowerUsed));
        Assert.Equal((CardChange.None, 1), GetPuppyOutcome(static action => action.cardID1.id == CrownJeweller));

        static (CardChange, int) GetPuppyOutcome(Func<TurnHistoryManager.TurnAction, bool> predicate)
        {
            var puppy = FindLatest(predicate)!.outcomes.Single(static outcome => outcome.target.cardID.id == Puppy);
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
            // The weapon only heals a fighter without full Life, and the attacked fighter deals damage as well.
            board.cards[0].life.baseValue = 1;
            board.AddCard(kid = CreateCard(copy, rival, comebackKid));
            // This fighter heals itself when it has only one point of Life left.
            kid.life.baseValue = 3;
            copy.effectSolver!.SetTriggers(kid);
            holder.weapons.cards.Clear();
            holder.weapons.AddCard(teeth = CreateCard(copy, holder, sharpLittleTeeth));
        }
        arena.Advance(0.5f);
        Play(arena, SpinKick, TargetData.Card(kid));
        arena.Advance(0.5f);
        var entries = GetEntries();
        Assert.Equal(-2,
            entries.Single(static entry => entry.Actor?.Card.id == SpinKick).Targets.Single().Outcome.life);
        Assert.Equal(5, entries.Single(static entry => entry.Actor?.Card.id == comebackKid).Actor!.Outcome.life);

        ((Player)Own.player).SendFightCreatureMessage(teeth, Enemy.board.cards[0]).Apply();
        arena.AdvanceUntil(static () => GameplayService.steps.IsIdle);
        arena.Advance(0.5f);
        var attack = GetEntries()[^1];
        Assert.True(attack is { IsAttack: true, WeaponOwner.Outcome.life: < 0 });

        static List<HistoryEntry> GetEntries() =>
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
            // This is one point less than the damage of the flames and the attack together.
            rival.board.cards[0].life.baseValue = 4;
            holder.weapons.cards.Clear();
            holder.weapons.AddCard(poi = CreateCard(copy, holder, firePoi));
            copy.effectSolver!.SetTriggers(poi);
        }
        arena.Advance(0.5f);
        var victim = Enemy.board.cards[0];
        ((Player)Own.player).SendFightCreatureMessage(poi, victim).Apply();
        arena.AdvanceUntil(static () => GameplayService.steps.IsIdle);
        arena.Advance(0.5f);

        var damageSteps = HistoryEntry.Create(GameplayService.gameState, [Arena.Screen.GetTurnHistory[^1]])
            .SelectMany(entry =>
                entry.Targets.Where(who => who.Outcome.target == TurnHistoryManager.GetCardTarget(victim))
                    .Select(who => (entry.IsAttack, who.Outcome.life, who.Outcome.cardChange)));
        Assert.Equal([(false, -1, CardChange.None), (true, -3, CardChange.Removed)], damageSteps);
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
        arena.Advance(0.5f);
        Play(arena, alphaBiter, null);
        Play(arena, KicksTrees, null);
        arena.Advance(0.5f);
        var entries = HistoryEntry.Create(GameplayService.gameState, [Arena.Screen.GetTurnHistory[^1]]);
        Assert.Equal("", entries.Single(static entry => entry.Actor?.Card.id == KicksTrees).Actor!.Outcome.Text);
        Assert.Equal(KicksTrees, entries[^1].Targets.Single().Card.id);
        Assert.Equal(alphaBiter, entries[^1].Actor!.Card.id);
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
            hand.AddCard(trick = CreateCard(copy, rival, CardTrick));
        }
        var held = Own.hand.cards.Select(static card => card.instanceId).ToList();
        GameplayService.Instance!.gameplayController!.StopTurn(Own);
        arena.AdvanceUntil(static () => Enemy.isActivePlayer && GameplayService.steps.IsIdle);
        // At the beginning of a match, the opponent does not have enough Mana for the card.
        foreach (var copy in Copies)
            copy.GetPlayer(Enemy.photonID)!.mana.baseValue = 10;
        // The opponent may already have played the card.
        ((AIPlayer)Enemy.player).TryToPlayCard(trick);
        arena.AdvanceUntil(static () => FindCardTrick() is { IsInProgress: false });

        var outcomes = FindCardTrick()!.outcomes;
        var lost = Assert.Single(outcomes, static outcome => outcome is { cards: < 0 });
        Assert.Equal(held.Except(Own.hand.cards.Select(static card => card.instanceId)), [lost.target.instanceID]);

        // The opponent's turn may have ended already, so all turns are searched.
        static TurnHistoryManager.TurnAction? FindCardTrick() =>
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
        arena.Advance(0.5f);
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
    public void A_full_summary_omits_attacks_with_little_damage()
    {
        const int own = 1, other = 2;
        TurnHistoryManager.TurnAction CreateAttack(int card, int life, CardChange fate = CardChange.None) =>
            new(TurnHistoryManager.ActionType.AttackBoardCreature, new(card, false), new(Puppy, false), false)
            {
                outcomes = { new(new(own, new(Puppy, false), card), life: -life, cardChange: fate) },
            };
        var chili = new TurnHistoryManager.TurnAction(TurnHistoryManager.ActionType.PlayHandCard,
            new(ChiliWraps, false), TurnHistoryManager.NoCard, false);
        chili.outcomes.AddRange(Enumerable.Range(1, 8)
            .Select(static who => new Outcome(new(own, new(Puppy, false), who), life: -1)));
        var entries = HistoryEntry.Create(GameplayService.gameState,
            [new(other, false,
                [chili, CreateAttack(11, 1), CreateAttack(12, 4), CreateAttack(13, 2, CardChange.Removed),
                CreateAttack(14, 1)])]);

        Assert.Equal(entries, HistoryRow.ChooseEntries(entries, 3000));
        Assert.Equal([ChiliWraps, 12, 13],
            HistoryRow.ChooseEntries(entries, 1300).Select(static entry => entry.Actor!.Card.id));
        Assert.Equal([ChiliWraps], HistoryRow.ChooseEntries(entries, 100).Select(static entry => entry.Actor!.Card.id));

        // After several turns, the last one has priority.
        entries = HistoryEntry.Create(GameplayService.gameState,
            [new(other, false, [chili]), new(own, true, []),
                new(other, false, [CreateAttack(11, 1), CreateAttack(12, 2, CardChange.Removed)])]);
        Assert.Equal([12], HistoryRow.ChooseEntries(entries, 500).Select(static entry => entry.Actor!.Card.id));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_last_entry_explains_the_end_of_the_match(bool isOutOfCards)
    {
        using var arena = new Arena();
        Assert.Null(FindEnding());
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
        arena.AdvanceUntil(static () => GameplayService.gameState.gameEnded);
        arena.Advance(5);

        var end = FindEnding()!;
        Assert.Equal((isOutOfCards, !isOutOfCards), (end.IsOutOfCards, end.Entries[^1].Power is not null));
        // The events that led to the end are listed before it.
        Assert.True(end.Entries.Count > 1);
        var fallen = end.Entries[^1].Targets.Single(static who => who.Outcome.cardChange == CardChange.Removed).Outcome;
        Assert.Equal((new(Enemy.photonID, TurnHistoryManager.NoCard), -1), (fallen.target, fallen.life));
        Assert.NotEmpty(end.KillerName);

        static MatchEnding? FindEnding() => MatchEnding.Create(GameplayService.gameState, Arena.Screen.GetTurnHistory);
    }

    static GameState[] Copies => [MasterServerManager.Instance!.gameState, GameplayService.gameState];

    static RuntimeCard CreateCard(GameState copy, PlayerInfo holder, int id) =>
        PracticeMatch.CreateCard(copy, holder, id, 200_000 + id);

    /// <summary>Returns the latest matching action. Reactions of other cards may be listed after it.</summary>
    static TurnHistoryManager.TurnAction? FindLatest(Func<TurnHistoryManager.TurnAction, bool> predicate) =>
        Arena.Screen.GetTurnHistory[^1].turnActions.LastOrDefault(predicate);

    /// <summary>Plays a new card that the player can pay for, and returns its targets.</summary>
    static List<TurnHistoryManager.Target> Play(Arena arena, int id, TargetData? target)
    {
        RuntimeCard card = null!;
        foreach (var copy in Copies)
        {
            var holder = copy.GetPlayer(Own.photonID)!;
            holder.mana.baseValue = 10;
            card = CreateCard(copy, holder, id);
            // A full hand would have no room for this card or for the cards that it draws.
            var hand = holder.hand;
            while (hand.cards.Count > 5)
                hand.RemoveCard(hand.cards[0]);
            hand.AddCard(card);
        }
        ((Player)Own.player).TryPlayCard(Arena.Screen.AddCardToHand(card)!.Get<CardView>()!, target);
        TurnHistoryManager.TurnAction? Play() =>
            FindLatest(action => action.actionType == TurnHistoryManager.ActionType.PlayHandCard
                && action.cardID1.id == id);
        arena.AdvanceUntil(() => Play() is not null && GameplayService.ActionQueue.IsIdle
            && GameplayService.steps.IsIdle);
        return Play()!.targets;
    }
}
