/*
 * Plays particular cards, powers and attacks in a TestMatch and checks what the turn history, the
 * summary of recent turns, the card preview and the match ending say about them. A test first
 * calls StartMatch. Where it arranges boards or hands, it does so in all of TestMatch.StateCopies,
 * because the referee's copy and the shown copy must agree. Play and Attack then run frames until
 * the game is idle and return what was recorded, while UsePower only queues the power, so its
 * callers have to wait themselves.
 */
using Korvu.Engine.Text;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Battle.History;
using Korvu.Game.Screens.Battle.Previews;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Board.Tests;

public sealed class TurnHistoryTests : IDisposable
{
    // The ids of cards in content/tables/Cards.json.
    const int SpinKick = 435, ChiliWraps = 305, QuarterlyReport = 278, ColdNose = 20, KickingClass = 463,
        BodyShot = 484, Spacewalk = 303, LoudKihap = 454, FoxfireFury = 40,
        ConsolationBiscuit = 0, SewItTogether = 43, WeAreNotLost = 395, TrainingStick = 5, TuckedIn = 94,
        KicksTrees = 479, Puppy = 2, Staredown = 116, SitStayGood = 131, LidAndLadle = 329, CrownJeweller = 369,
        CardTrick = 352, FiveMoreMinutes = 90, ComebackKid = 482, SharpLittleTeeth = 480, FirePoi = 457,
        AlphaBiter = 201;

    /// <summary>
    /// Null until StartMatch has run, which is why a test calls it before anything else. Dispose
    /// relies on it too. It is not filled in a constructor, for the reason given in the remarks of
    /// TestMatch.
    /// </summary>
    TestMatch match = null!;

    void StartMatch() => match = new TestMatch();

    static PlayerInfo LocalPlayer => TestMatch.Player;

    static Player PlayerComponent => (Player)LocalPlayer.player;

    static PlayerInfo Opponent => TestMatch.Opponent;

    public void Dispose() => match.Dispose();

    [Fact]
    public void The_history_shows_the_targets_of_cards_and_powers()
    {
        StartMatch();
        var opponentFighter = Opponent.board.cards[0];
        Assert.Equal([ToTarget(opponentFighter)], Play(SpinKick, opponentFighter).targets);

        // The card "Chili Wraps" damages all fighters.
        var fighterIds = LocalPlayer.board.cards.Concat(Opponent.board.cards)
            .Select(static card => card.instanceId).Order().ToArray();
        // Both sides are sorted because only the set of targets matters here. The ids were
        // collected before the card was played, since its damage may remove fighters from the
        // board.
        Assert.Equal(fighterIds, Play(ChiliWraps).targets.Select(static target => target.instanceID).Order());

        // The card "Quarterly Report" only draws cards.
        Assert.Empty(Play(QuarterlyReport).targets);

        UsePower();
        static TurnAction? FindPowerUse() => FindLatestAction(static action => action.korvPowerUsed);
        // The action can appear in the history before its targets are known, so the wait asks for
        // a target and not just for the action.
        match.AdvanceUntil(static () => FindPowerUse() is { targets.Count: > 0 });
        Assert.Equal([GetHeroTarget(Opponent)], FindPowerUse()!.targets);
    }

    /// <summary>
    /// Adds up the listed life by instance id and compares it with the board before and after the
    /// opponent's turn. Then it checks that the summary goes away once the player plays a card.
    /// </summary>
    [Fact]
    public void The_summary_of_recent_turns_lists_all_changes_and_disappears_when_the_player_acts()
    {
        StartMatch();
        var summary = match.World.FindAll<RecentTurnsRow>(includeInactive: true).Single().Object;
        var lifeByIdBefore = GetLifeById();
        GameplayService.Instance!.gameplayController!.StopTurn(LocalPlayer);
        // Two waits are needed. If the summary is still visible when the turn ends, waiting only
        // for it to be visible would succeed at once, before the opponent has acted.
        match.AdvanceUntil(() => !summary.IsActive);
        match.AdvanceUntil(() => summary.IsActive);

        var (opponentsTurn, playersTurn) = (TestMatch.Screen.GetTurnHistory[^2], TestMatch.Screen.GetTurnHistory[^1]);
        Assert.True(playersTurn.isPlayerTurn && !opponentsTurn.isPlayerTurn);
        var outcomes = opponentsTurn.turnActions.Concat(playersTurn.turnActions)
            .SelectMany(static action => action.outcomes).ToList();
        // A defeated fighter is missing from the later dictionary, so GetValueOrDefault counts it
        // as 0. One that had 5 life must therefore have outcomes that add up to exactly -5.
        foreach (var (id, life) in lifeByIdBefore)
            Assert.Equal(GetLifeById().GetValueOrDefault(id) - life,
                outcomes.Where(outcome => outcome.target.instanceID == id).Sum(static outcome => outcome.life));
        var defeatedIds = outcomes.Where(static outcome => outcome.addOrRemove == AddOrRemove.Removed)
            .Select(static outcome => outcome.target.instanceID).ToList();
        // The ids that vanished from the boards must be the ids listed as removed. As both are
        // sorted lists and not sets, a death listed twice also fails.
        Assert.Equal(lifeByIdBefore.Keys.Except(GetLifeById().Keys).Order(), defeatedIds.Order());
        // Without a death in this turn, the checks on deaths would pass without testing anything.
        Assert.NotEmpty(defeatedIds);
        // A defeated fighter is shown with the attack, so its death has no separate entry.
        Assert.DoesNotContain(opponentsTurn.ShownActions,
            static action => action.actionType == ActionType.MoveToGraveyard);

        Play(ChiliWraps);
        match.Advance(1);
        Assert.False(summary.IsActive);

        static Dictionary<int, int> GetLifeById() => LocalPlayer.board.cards.Concat(Opponent.board.cards)
            .ToDictionary(static card => card.instanceId, static card => card.life.effectiveValue);
    }

    /// <summary>
    /// Checks where the summary begins: it grows while the player's turns are ended from the code,
    /// and starts again once the player has pressed the button.
    /// </summary>
    [Fact]
    public void Several_turns_without_an_action_of_the_player_are_summarised_together()
    {
        StartMatch();
        var summary = match.World.FindAll<RecentTurnsRow>(includeInactive: true).Single().Object;
        // The count need not be zero at the start of a match, so the test checks the increase of 2
        // and not a fixed total.
        var turnCountBefore = CountOpponentTurnsSincePlayerActed();
        for (var turn = 1; turn <= 2; turn++)
            EndTurnAndWaitForSummary(static () => GameplayService.Instance!.gameplayController!.StopTurn(LocalPlayer));
        Assert.Equal(turnCountBefore + 2, CountOpponentTurnsSincePlayerActed());

        // Pressing the end-turn button counts as an action of the player, unlike calling StopTurn. So only the
        // opponent's turn after it is counted.
        EndTurnAndWaitForSummary(match.World.FindAll<PNL_GameplayUI>().Single().UI_EndTurnButton);
        Assert.Equal(1, CountOpponentTurnsSincePlayerActed());

        static int CountOpponentTurnsSincePlayerActed() =>
            RecentTurnsRow.FindRecentTurns(TestMatch.Screen.GetTurnHistory).Count(static turn => !turn.isPlayerTurn);

        // Waits for the summary to disappear before waiting for it to appear, so that the one from
        // the previous turn is not taken for the new one.
        void EndTurnAndWaitForSummary(Action endTurn)
        {
            endTurn();
            match.AdvanceUntil(() => !summary.IsActive);
            match.AdvanceUntil(() => summary.IsActive);
        }
    }

    [Fact]
    public void The_history_explains_defeated_fighters_and_prevented_damage_and_delayed_effects()
    {
        StartMatch();
        // The victim is taken from the front and the tough fighter from the back, so that
        // defeating the one leaves the other on the board for the later steps.
        var (victim, toughFighter) = (Opponent.board.cards[0], Opponent.board.cards[^1]);
        foreach (var copy in TestMatch.GetCopies(toughFighter))
            copy.AddKeyword((int)CardPassivesEnum.Tough, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);

        Assert.Equal("KO", GetOutcomeText(Play(BodyShot, victim), victim));
        // The fighter loses no life, but it is still listed as a target, with the text 0.
        Assert.Equal("0", GetOutcomeText(Play(ChiliWraps), toughFighter));

        // "Spacewalk" defeats the tough fighter at the end of this turn. "Five More Minutes" draws two cards after the
        // opponent's next turn.
        Play(Spacewalk, toughFighter);
        Play(FiveMoreMinutes);
        GameplayService.Instance!.gameplayController!.StopTurn(LocalPlayer);
        // Spacewalk takes effect only when the turn ends. The wait therefore watches for the
        // fighter to leave the board, and then for the remaining steps.
        match.AdvanceUntil(() => !Opponent.board.cards.Contains(toughFighter) && GameplayService.steps.IsIdle);
        match.Advance(0.5f);
        // Searches all turns, because a new turn may have begun by now. Single also makes sure
        // that the death is recorded under one action only.
        var spacewalkAction = TestMatch.Screen.GetTurnHistory.SelectMany(static turn => turn.turnActions)
            .Single(action => action.outcomes.Exists(outcome => outcome.target.instanceID == toughFighter.instanceId
                && outcome.addOrRemove == AddOrRemove.Removed));
        // The late death must stand under the card that caused it, not under the end of the turn.
        Assert.Equal((Spacewalk, "KO"),
            (spacewalkAction.cardID1.id,
                spacewalkAction.outcomes.Single(static outcome =>
                    outcome.addOrRemove == AddOrRemove.Removed).ShortText));
        // The pattern looks only at the newest turn, so the wait lasts until the player's next
        // turn has begun.
        match.AdvanceUntil(static () => TestMatch.Screen.GetTurnHistory is [.., { isPlayerTurn: true }]
            && GameplayService.steps.IsIdle);
        match.Advance(0.5f);
        var drawAction = RecentTurnsRow.FindRecentTurns(TestMatch.Screen.GetTurnHistory)
            .SelectMany(static turn => turn.turnActions)
            .Single(static action => action.cardID1.id == FiveMoreMinutes);
        // Drawn cards are counted on the hero's outcome, which is recognised by having no card.
        var heroOutcome = drawAction.outcomes.Single(static outcome => outcome.target.cardID == NoCard);
        Assert.Equal(2, heroOutcome.cards);

        static string GetOutcomeText(TurnAction action, RuntimeCard fighter) =>
            action.outcomes.Single(outcome => outcome.target.instanceID == fighter.instanceId).ShortText;
    }

    /// <summary>
    /// Plays a series of cards in one turn and checks the outcomes that each adds. The order
    /// matters, because later steps use what earlier ones left behind: the stuns, the weapon and
    /// the raised Attack. At the end the turn is passed, to see how temporary effects are listed
    /// when they run out.
    /// </summary>
    [Fact]
    public void The_history_lists_every_kind_of_change()
    {
        StartMatch();
        var (firstFighter, secondFighter) = (Opponent.board.cards[0], Opponent.board.cards[1]);
        foreach (var copy in TestMatch.GetCopies(firstFighter))
            copy.AddKeyword((int)CardPassivesEnum.Block, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);
        // Three cards are removed and two added, so a board of seven is left with six and has one
        // free place.
        foreach (var copy in TestMatch.StateCopies)
        {
            var player = copy.GetPlayer(LocalPlayer.photonID)!;
            var board = player.board;
            board.RemoveCard(board.cards[^1]);
            board.AddCard(CreateCard(copy, player, KickingClass));
            board.RemoveCard(board.cards[0]);
            board.AddCard(CreateCard(copy, player, KicksTrees));
            // The fighter "We Are Not Lost" needs a free place on the board.
            board.RemoveCard(board.cards[0]);
        }
        match.Advance(0.5f);

        // Looked up only now, because the loop created one such fighter per copy and the helpers
        // need the one from the shown copy.
        var kicksTrees = LocalPlayer.board.cards.Single(static card => card.cardId.id == KicksTrees);
        var (hero, firstTarget, secondTarget) =
            (GetHeroTarget(LocalPlayer), ToTarget(firstFighter), ToTarget(secondFighter));
        // Block absorbs the hit, so the history must list the lost keyword together with a life
        // change of 0.
        Assert.Contains(PlayAndGetOutcomes(SpinKick, firstFighter), outcome => outcome.target == firstTarget
            && outcome.LostKeywords.Contains(CardPassivesEnum.Block) && outcome.life == 0);
        Assert.Contains(PlayAndGetOutcomes(ColdNose, firstFighter), outcome => outcome.target == firstTarget
            && outcome.GainedKeywords.Contains(CardPassivesEnum.Stun));
        Assert.Contains(PlayAndGetOutcomes(Staredown, secondFighter), outcome => outcome.target == secondTarget
            && outcome.GainedKeywords.Contains(CardPassivesEnum.Stun));
        // A permanent stun is listed even though the fighter is already stunned for one turn.
        Assert.Contains(PlayAndGetOutcomes(SitStayGood, secondFighter), outcome => outcome.target == secondTarget
            && outcome.GainedKeywords.Contains(CardPassivesEnum.Stun));
        Assert.Contains(PlayAndGetOutcomes(ConsolationBiscuit), outcome => outcome.target == hero && outcome.mana == 2);
        Assert.Contains(PlayAndGetOutcomes(SewItTogether, kicksTrees), static outcome =>
            IsPlayersCard(outcome.target, KicksTrees) && outcome.WasCreatedInHand);
        Assert.Contains(PlayAndGetOutcomes(QuarterlyReport), outcome => outcome.target == hero && outcome.cards > 0);
        // Armour is listed apart from life, so gaining 2 armour must not appear as healing.
        Assert.Contains(PlayAndGetOutcomes(LidAndLadle), outcome =>
            outcome.target == hero && outcome is { armour: 2, life: 0 });
        // "Loud Kihap" raises the Attack of "Kicking Class", which then puts a puppy into the hand.
        Assert.Contains(PlayAndGetOutcomes(LoudKihap), static outcome =>
            IsPlayersCard(outcome.target, Puppy) && outcome.WasCreatedInHand);
        Assert.Contains(PlayAndGetOutcomes(WeAreNotLost), static outcome =>
            IsPlayersCard(outcome.target, TrainingStick) && outcome.addOrRemove == AddOrRemove.Added);
        // "Tucked In" defeats the fighter only at the end of the player's next turn.
        Assert.Contains(PlayAndGetOutcomes(TuckedIn, firstFighter), outcome => outcome.target == firstTarget
            && outcome is { AddedDelayedEffect: true, ShortText: "KO" });

        // When the fighter "Kicks Trees" is damaged, the player gets a weapon. The history lists it as a new card.
        var newcomers = AttackWeakFighter(kicksTrees).NewCards;
        Assert.Equal(TrainingStick, Assert.Single(newcomers).Card.id);
        // The weapon is the one that the player has just received for the damage to Kicks Trees.
        var attack = AttackWeakFighter(LocalPlayer.weapons.cards[0]);
        // The pattern requires exactly two actors, the weapon and then the local hero. The hero's
        // life must fall because the attacked fighter strikes back.
        Assert.True(attack.Actors is [_, { IsHero: true, BelongsToLocalPlayer: true, Outcome.life: < 0 }]);
        Assert.All(attack.Targets, static target => Assert.False(target.IsHero));
        var entries = GetEntriesOfLatestTurn();
        // A listed target must have something to show: a removal, a text or at least one icon. A
        // target without any of these would be an entry that explains nothing.
        Assert.All(entries.SelectMany(static entry => entry.Targets),
            static target =>
                Assert.True(target.Outcome is { addOrRemove: AddOrRemove.Removed } or { ShortText: not "" }
                    || target.Outcome.IconsOfOtherChanges.Any(),
                    $"Card {target.Card.id} is listed as a target, but without a change."));

        // "Cold Nose" stunned the first fighter until the end of the opponent's turn.
        var turnCount = TestMatch.Screen.GetTurnHistory.Count;
        GameplayService.Instance!.gameplayController!.StopTurn(LocalPlayer);
        // Two more turns are the opponent's turn and the player's next one. Counted from the end,
        // ^2 is then the opponent's turn and ^3 the turn in which the cards were played.
        match.AdvanceUntil(() => TestMatch.Screen.GetTurnHistory.Count == turnCount + 2);
        Assert.Contains(GetOutcomesOfTurn(^2), outcome => outcome.target == firstTarget
            && outcome.LostKeywords.Contains(CardPassivesEnum.Stun));
        // Confirms on the board that the stun has really ended, and not only in the history.
        Assert.False(firstFighter.HasKeyword(CardPassivesEnum.Stun));
        // "Staredown" and "Loud Kihap" also gave all of the player's fighters more Attack, but only for one turn.
        Assert.Contains(GetOutcomesOfTurn(^3),
            static outcome => outcome is { attack: > 0, IsAttackChangeTemporary: true });
        // The same bonus must not also be listed as permanent. The owner is checked so that only
        // outcomes of the player's own side count.
        Assert.DoesNotContain(GetOutcomesOfTurn(^3),
            static outcome => outcome is { attack: > 0, IsAttackChangeTemporary: false }
                && outcome.target.photonViewID == LocalPlayer.photonID);

        // An Attack of 1 or 2 is enough to hurt the attacker, which the checks on Kicks Trees and
        // on the hero need, while keeping the damage small.
        HistoryEntry AttackWeakFighter(RuntimeCard attacker) =>
            Attack(attacker, Opponent.board.cards.Last(static card => card.attack.effectiveValue is 1 or 2));

        // Returns all outcomes that the turn has gained, including those of actions that the card
        // triggered, which the result of Play alone would miss. If the turn had 12 outcomes
        // before, the result starts at index 12. This relies on new outcomes standing behind the
        // earlier ones.
        List<Outcome> PlayAndGetOutcomes(int cardId, RuntimeCard? target = null)
        {
            var earlierOutcomeCount = GetOutcomesOfTurn(^1).Count;
            Play(cardId, target);
            return GetOutcomesOfTurn(^1)[earlierOutcomeCount..];
        }

        // Compares the owner and the card id, because the test does not know the instance id of a
        // card that the game creates.
        static bool IsPlayersCard(Target target, int cardId) =>
            (target.photonViewID, target.cardID.id) == (LocalPlayer.photonID, cardId);

        static List<Outcome> GetOutcomesOfTurn(Index turnIndex) =>
            [.. TestMatch.Screen.GetTurnHistory[turnIndex].turnActions.SelectMany(static action => action.outcomes)];
    }

    /// <summary>
    /// A keyword that the fighter has lost must still be explained in the glossary of its preview.
    /// </summary>
    [Fact]
    public void The_preview_of_a_fighter_still_explains_lost_keywords()
    {
        StartMatch();
        var fighter = CreateCard(GameplayService.gameState, LocalPlayer, FoxfireFury);
        fighter.RemoveKeyword(CardPassivesEnum.Eager);
        var explanations =
            match.World.FindAll<UI_RuntimeCardPreviewManager>(includeInactive: true).First().GetGlossary(fighter);
        Assert.Contains(KorvuStringGenerator.GetPassiveName((int)CardPassivesEnum.Eager),
            explanations.Select(static explanation => explanation.Name));
    }

    /// <summary>
    /// One summoning gives the puppy two outcomes under two actions: its arrival under the power
    /// and its extra Attack under Crown Jeweller.
    /// </summary>
    [Fact]
    public void The_summoning_of_a_fighter_and_its_later_bonus_are_listed_separately()
    {
        StartMatch();
        foreach (var copy in TestMatch.StateCopies)
        {
            var player = copy.GetPlayer(LocalPlayer.photonID)!;
            player.mana.baseValue = 10;
            // This power summons a puppy.
            player.korvPower = AbilityService.instance.CreateRuntimePower((int)KorvPower.LifeOfTheParty);
            // The board is emptied first, so that the summoned puppy is sure to stand beside Crown
            // Jeweller and no other fighter can add a bonus.
            var board = player.board;
            while (board.cards.Count > 0)
                board.RemoveCard(board.cards[0]);
            // The fighter "Crown Jeweller" gives the fighters beside it +1 Attack.
            board.AddCard(CreateCard(copy, player, CrownJeweller));
        }
        match.Advance(0.5f);
        UsePower();
        // While the action is in progress, its outcomes may still be incomplete.
        match.AdvanceUntil(static () =>
            FindLatestAction(static action => action.korvPowerUsed) is { IsInProgress: false });

        // The arrival must be listed with 0 Attack gained. If the bonus were counted here as well,
        // the same point would appear twice.
        Assert.Equal((AddOrRemove.Added, 0), GetPuppyOutcome(static action => action.korvPowerUsed));
        Assert.Equal((AddOrRemove.None, 1), GetPuppyOutcome(static action => action.cardID1.id == CrownJeweller));

        // Single fails if the action lists the puppy twice or not at all.
        static (AddOrRemove Change, int Attack) GetPuppyOutcome(Func<TurnAction, bool> predicate)
        {
            var puppyOutcome = FindLatestAction(predicate)!.outcomes
                .Single(static outcome => outcome.target.cardID.id == Puppy);
            return (puppyOutcome.addOrRemove, puppyOutcome.attack);
        }
    }

    /// <summary>
    /// Damage and healing of one fighter must not be merged. From 3 life, Spin Kick takes 2 and
    /// leaves 1, then the fighter heals 5. A merged entry would show +3 and hide both events.
    /// </summary>
    [Fact]
    public void Damage_and_healing_by_different_cards_are_listed_separately()
    {
        StartMatch();
        // Assigned in each pass of the loop. The shown copy comes last in StateCopies, so
        // afterwards this is the fighter of that copy, which the helpers work with.
        RuntimeCard comebackKid = null!;
        foreach (var copy in TestMatch.StateCopies)
        {
            var opponent = copy.GetPlayer(Opponent.photonID)!;
            opponent.board.RemoveCard(opponent.board.cards[^1]);
            opponent.board.AddCard(comebackKid = CreateCard(copy, opponent, ComebackKid));
            // The fighter "Comeback Kid" heals itself when "Spin Kick" leaves it only one point of Life.
            comebackKid.life.baseValue = 3;
        }
        match.Advance(0.5f);
        Play(SpinKick, comebackKid);
        var entries = GetEntriesOfLatestTurn();
        Assert.Equal(-2,
            entries.Single(static entry => entry.Actors is [{ Card.id: SpinKick }]).Targets.Single().Outcome.life);
        // In its own entry the healed fighter is the actor and not a target, because it caused the
        // change itself.
        Assert.Equal(5, entries.SelectMany(static entry => entry.Actors)
            .Single(static actor => actor.Card.id == ComebackKid).Outcome.life);
    }

    /// <summary>
    /// The attack must show the hero's loss of life even though the weapon then gives life back.
    /// The two could otherwise cancel out or appear as healing.
    /// </summary>
    [Fact]
    public void The_damage_that_a_hero_takes_in_an_attack_is_listed_even_if_the_weapon_heals_the_hero()
    {
        StartMatch();
        RuntimeCard weapon = null!;
        foreach (var copy in TestMatch.StateCopies)
        {
            var (opponent, player) = (copy.GetPlayer(Opponent.photonID)!, copy.GetPlayer(LocalPlayer.photonID)!);
            // When the weapon "Sharp Little Teeth" defeats a fighter, it heals the hero, who has only 50 of 90 Life.
            (player.life.baseValue, opponent.board.cards[0].life.baseValue) = (50, 1);
            // Clearing the weapons first leaves the new one as the only weapon of the hero.
            player.weapons.cards.Clear();
            player.weapons.AddCard(weapon = CreateCard(copy, player, SharpLittleTeeth));
        }
        match.Advance(0.5f);
        Assert.True(Attack(weapon, Opponent.board.cards[0]).Actors is [_, { Outcome.life: < 0 }]);
    }

    /// <summary>
    /// The victim has 4 life. The weapon's effect takes 1 and leaves 3, and the hit itself takes
    /// these 3, so the history needs two entries in this order.
    /// </summary>
    [Fact]
    public void Earlier_damage_is_listed_before_the_attack_that_defeated_a_fighter()
    {
        StartMatch();
        RuntimeCard weapon = null!;
        foreach (var copy in TestMatch.StateCopies)
        {
            var (opponent, player) = (copy.GetPlayer(Opponent.photonID)!, copy.GetPlayer(LocalPlayer.photonID)!);
            // The weapon "Fire Poi" damages all fighters by 1 and then its target by 3.
            opponent.board.cards[0].life.baseValue = 4;
            player.weapons.cards.Clear();
            player.weapons.AddCard(weapon = CreateCard(copy, player, FirePoi));
        }
        match.Advance(0.5f);
        // Kept in a variable because the defeated fighter is no longer on the board when its
        // target is needed below.
        var victim = Opponent.board.cards[0];
        Attack(weapon, victim);

        // Collects what happened to the victim in the order of the entries, with a note whether
        // the entry is the attack, so that one comparison checks order, amounts and removal.
        var listedDamage = GetEntriesOfLatestTurn()
            .SelectMany(entry =>
                entry.Targets.Where(target => target.Outcome.target == ToTarget(victim))
                    .Select(target => (entry.IsAttack, target.Outcome.life, target.Outcome.addOrRemove)));
        Assert.Equal([(false, -1, AddOrRemove.None), (true, -3, AddOrRemove.Removed)], listedDamage);
    }

    /// <summary>
    /// A fighter enters beside Alpha Biter and is strengthened by it. The bonus must not be listed
    /// as the newcomer's own change.
    /// </summary>
    [Fact]
    public void The_bonus_that_a_new_fighter_receives_is_listed_under_the_card_that_gives_the_bonus()
    {
        StartMatch();
        foreach (var copy in TestMatch.StateCopies)
        {
            // An empty board makes sure that the bonus can come only from Alpha Biter.
            var board = copy.GetPlayer(LocalPlayer.photonID)!.board;
            while (board.cards.Count > 0)
                board.RemoveCard(board.cards[0]);
        }
        match.Advance(0.5f);
        Play(AlphaBiter);
        Play(KicksTrees);
        var entries = GetEntriesOfLatestTurn();
        // The newcomer's own entry shows it as the actor, without any text for a change.
        Assert.Equal("", entries.SelectMany(static entry => entry.Actors)
            .Single(static actor => actor.Card.id == KicksTrees).Outcome.ShortText);
        // The bonus follows as the last entry, with Alpha Biter as the actor and the newcomer as
        // the only target.
        Assert.Equal(KicksTrees, entries[^1].Targets.Single().Card.id);
        Assert.Equal(AlphaBiter, entries[^1].Actors[0].Card.id);
    }

    /// <summary>
    /// Gives the opponent a card that makes the player discard, and compares the card named in the
    /// history with the one that really left the hand.
    /// </summary>
    [Fact]
    public void The_history_names_the_card_that_the_player_had_to_discard()
    {
        StartMatch();
        RuntimeCard cardTrick = null!;
        foreach (var copy in TestMatch.StateCopies)
        {
            var opponent = copy.GetPlayer(Opponent.photonID)!;
            var hand = opponent.hand;
            while (hand.cards.Count > 0)
                hand.RemoveCard(hand.cards[0]);
            hand.AddCard(cardTrick = CreateCard(copy, opponent, CardTrick));
        }
        // Noted before the turn ends, because the discarded card can be found only by comparing
        // the hand before and after.
        var handIdsBefore = LocalPlayer.hand.cards.Select(static card => card.instanceId).ToList();
        GameplayService.Instance!.gameplayController!.StopTurn(LocalPlayer);
        match.AdvanceUntil(static () => Opponent.isActivePlayer && GameplayService.steps.IsIdle);
        // At the beginning of a match, the opponent does not have enough Mana for the card.
        foreach (var copy in TestMatch.StateCopies)
            copy.GetPlayer(Opponent.photonID)!.mana.baseValue = 10;
        ((AIPlayer)Opponent.player).TryToPlayCard(cardTrick);
        // Waits until the action exists and is finished, so that its list of outcomes can be read.
        match.AdvanceUntil(static () => FindCardTrickAction() is { IsInProgress: false });

        var outcomes = FindCardTrickAction()!.outcomes;
        var discardOutcome = Assert.Single(outcomes, static outcome => outcome is { cards: < 0 });
        // The ids that have left the hand must be exactly the one target of the discard. The check
        // would also fail if more than one card had gone.
        Assert.Equal(handIdsBefore.Except(LocalPlayer.hand.cards.Select(static card => card.instanceId)),
            [discardOutcome.target.instanceID]);

        // Searches all turns and not only the newest, so the action is still found if the opponent
        // has ended the turn in the meantime.
        static TurnAction? FindCardTrickAction() =>
            TestMatch.Screen.GetTurnHistory.SelectMany(static turn => turn.turnActions)
                .FirstOrDefault(static action => action.cardID1.id == CardTrick);
    }

    [Fact]
    public void The_history_lists_the_newest_actions_first_and_the_title_of_a_turn_below_its_actions()
    {
        StartMatch();
        match.World.Find<PNL_GameplayUI>()!.UI_TurnHistoryButton();
        var historyView = match.World.Find<UI_TurnHistoryManager>()!;
        // The turns are made up and passed from oldest to newest, so the expected order does not
        // depend on how a real match goes.
        historyView.Show(GameplayService.gameState,
        [
            new(LocalPlayer.photonID, isPlayerTurn: true, [CreateAction(SpinKick), CreateAction(ChiliWraps)]),
            // Turns without actions are not listed.
            new(Opponent.photonID, isPlayerTurn: false, []),
            new(LocalPlayer.photonID, isPlayerTurn: true, []),
            new(Opponent.photonID, isPlayerTurn: false, [CreateAction(ColdNose)]),
        ]);
        match.Advance(0.5f);
        // Read from top to bottom: the last turn comes first, and within a turn the later action
        // stands above the earlier one, with the title underneath.
        string[] expected =
        [
            GetName(ColdNose), KorvuStringGenerator.GetLocID(LocIDs.Battle_OpponentsTurn),
            GetName(ChiliWraps), GetName(SpinKick), KorvuStringGenerator.GetLocID(LocIDs.Battle_YourTurn),
        ];
        // Sorting by descending height gives the order on the screen. The filter drops other texts
        // of the view but keeps any turn title, so an additional title for an empty turn would
        // make the test fail.
        Assert.Equal(expected, historyView.Object.GetAllInChildren<TextMesh>()
            .OrderByDescending(static text => text.Object.Position.Y).Select(static text => text.Text)
            .Where(expected.Contains));

        static string GetName(int cardId) => KorvuStringGenerator.GetCardName(cardId);

        static TurnAction CreateAction(int cardId) =>
            new(ActionType.PlayHandCard, new(cardId, _isGold: false), NoCard, korvPowerUsed: false);
    }

    /// <summary>
    /// Builds actions by hand and checks which entries remain at different widths. What remains
    /// keeps its order, and a later turn takes precedence over an earlier one.
    /// </summary>
    [Fact]
    public void A_summary_without_enough_space_omits_attacks_with_little_damage()
    {
        StartMatch();
        const int playerId = 1, opponentId = 2;
        TurnAction CreateAttack(int attackerCardId, int damage, AddOrRemove targetChange = AddOrRemove.None) =>
            new(ActionType.AttackBoardCreature, new(attackerCardId, _isGold: false), new(Puppy, _isGold: false),
                korvPowerUsed: false)
            {
                outcomes =
                {
                    // The attacker's card id is also the target's instance id, so all attacks have different targets.
                    new(new(playerId, new(Puppy, _isGold: false), instanceID: attackerCardId), life: -damage,
                        addOrRemove: targetChange),
                },
            };
        var chiliWrapsAction =
            new TurnAction(ActionType.PlayHandCard, new(ChiliWraps, _isGold: false), NoCard, korvPowerUsed: false);
        // Eight different targets lose 1 life each. This makes the card's entry the one with the
        // most damage in total, 8 against at most 4 for an attack.
        chiliWrapsAction.outcomes.AddRange(Enumerable.Range(1, 8)
            .Select(static instanceId =>
                new Outcome(new(playerId, new(Puppy, _isGold: false), instanceId), life: -1)));
        var entries = HistoryEntry.Create(GameplayService.gameState,
            [new(opponentId, isPlayerTurn: false,
                [chiliWrapsAction, CreateAttack(11, damage: 1), CreateAttack(12, damage: 4),
                CreateAttack(13, damage: 2, AddOrRemove.Removed), CreateAttack(14, damage: 1)])]);

        // With enough width nothing is left out or moved.
        Assert.Equal(entries, HistoryRow.ChooseFittingEntries(entries, maxWidth: 3000));
        // The attacks 11 and 14 did only 1 damage and are dropped. Attack 12 did 4, and attack 13
        // did 2 and removed its target, so both stay, in their old order.
        Assert.Equal([ChiliWraps, 12, 13],
            HistoryRow.ChooseFittingEntries(entries, maxWidth: 1300).Select(static entry => entry.Actors[0].Card.id));
        // Even with hardly any width one entry remains, here the one with the most damage.
        Assert.Equal([ChiliWraps],
            HistoryRow.ChooseFittingEntries(entries, maxWidth: 100).Select(static entry => entry.Actors[0].Card.id));

        // If there are several turns, the actions of the last one are the most important.
        entries = HistoryEntry.Create(GameplayService.gameState,
            [new(opponentId, isPlayerTurn: false, [chiliWrapsAction]), new(playerId, isPlayerTurn: true, []),
                new(opponentId, isPlayerTurn: false,
                    [CreateAttack(11, damage: 1), CreateAttack(12, damage: 2, AddOrRemove.Removed)])]);
        // Chili Wraps did more damage in total, but in an earlier turn. In the last turn, the
        // attack that removed its target is preferred to the one that did 1 damage.
        Assert.Equal([12],
            HistoryRow.ChooseFittingEntries(entries, maxWidth: 500).Select(static entry => entry.Actors[0].Card.id));
    }

    /// <summary>
    /// Covers two ways to lose with 1 life left. With true, the opponent's deck is empty when the
    /// turn passes to them; with false, the player's power deals the last point of damage.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_match_ending_explains_how_the_hero_was_defeated(bool opponentIsOutOfCards)
    {
        StartMatch();
        // As long as nobody has lost, there is no ending to explain.
        Assert.Null(FindEnding());
        foreach (var copy in TestMatch.StateCopies)
            copy.GetPlayer(Opponent.photonID)!.life.baseValue = 1;
        if (opponentIsOutOfCards)
        {
            // Only the referee's copy is emptied, because it decides what happens when a card is
            // to be drawn.
            MasterServerManager.Instance!.gameState.GetPlayer(Opponent.photonID)!.deck.cards.Clear();
            GameplayService.Instance!.gameplayController!.StopTurn(LocalPlayer);
        }
        else
        {
            // Chili Wraps hits only fighters. It is played so that the ending has an earlier
            // action to list before the power defeats the hero.
            Play(ChiliWraps);
            UsePower();
        }
        match.AdvanceUntil(static () => GameplayService.gameState.gameEnded);
        match.Advance(5);

        var ending = FindEnding()!;
        Assert.Equal(opponentIsOutOfCards, ending.LoserRanOutOfCards);
        // The last entry belongs to a power only if the power was what defeated the hero.
        Assert.Equal(!opponentIsOutOfCards, ending.Entries[^1].Power is not null);
        // The ending also lists earlier actions that led to the defeat.
        Assert.True(ending.Entries.Count > 1);
        var heroOutcome = ending.Entries[^1].Targets
            .Single(static target => target.Outcome.addOrRemove == AddOrRemove.Removed).Outcome;
        // The hero had 1 life, so the listed loss must be exactly -1 in both cases.
        Assert.Equal((GetHeroTarget(Opponent), -1), (heroOutcome.target, heroOutcome.life));
        Assert.NotEmpty(ending.CauseOfDefeat);

        static MatchEnding? FindEnding() =>
            MatchEnding.Create(GameplayService.gameState, TestMatch.Screen.GetTurnHistory);
    }

    /// <summary>
    /// Derives the instance id from the card id, so the copies get matching cards without a
    /// counter: Spin Kick becomes 200,435. Two cards with the same card id would share an instance
    /// id, so a test may create a given card only once per copy.
    /// </summary>
    static RuntimeCard CreateCard(GameState copy, PlayerInfo player, int cardId) =>
        DemoMatch.CreateCard(copy, player, cardId, instanceId: 200_000 + cardId);

    /// <summary>
    /// Looks only at the newest turn and returns null if nothing there matches, which lets callers
    /// use it as a condition for waiting. If several actions match, the latest counts.
    /// </summary>
    static TurnAction? FindLatestAction(Func<TurnAction, bool> predicate) =>
        TestMatch.Screen.GetTurnHistory[^1].turnActions.LastOrDefault(predicate);

    static List<HistoryEntry> GetEntriesOfLatestTurn() =>
        HistoryEntry.Create(GameplayService.gameState, [TestMatch.Screen.GetTurnHistory[^1]]);

    /// <summary>
    /// Returns before the power has taken effect. No target is chosen, so the target data is empty.
    /// </summary>
    static void UsePower() => GameplayService.ActionQueue.QueueAction(new ActionQueueItem(
        PlayerComponent.ActivatePower(LocalPlayer, new TargetData())));

    /// <summary>
    /// Takes cards of the shown copy, sends the attack and runs frames until no step is pending. It
    /// returns the last attack of the newest turn, so it can be called several times in one turn.
    /// </summary>
    HistoryEntry Attack(RuntimeCard attacker, RuntimeCard defender)
    {
        PlayerComponent.SendFightCreatureMessage(attacker, defender).Apply();
        match.AdvanceUntil(static () => GameplayService.steps.IsIdle);
        match.Advance(0.5f);
        return GetEntriesOfLatestTurn().Last(static entry => entry.IsAttack);
    }

    /// <summary>
    /// Puts a new card into the player's hand in both copies, plays it through its view in the hand
    /// and waits for the recorded action. The Mana is set again on each call, so a test can play
    /// many cards in one turn.
    /// </summary>
    TurnAction Play(int cardId, RuntimeCard? target = null)
    {
        RuntimeCard card = null!;
        foreach (var copy in TestMatch.StateCopies)
        {
            var player = copy.GetPlayer(LocalPlayer.photonID)!;
            player.mana.baseValue = 10;
            card = CreateCard(copy, player, cardId);
            // A full hand would have no room for this card or for the cards that it draws.
            var hand = player.hand;
            // Leaves at most five cards, so there are at most six once the new card is added.
            while (hand.cards.Count > 5)
                hand.RemoveCard(hand.cards[0]);
            hand.AddCard(card);
        }
        // After the loop, card belongs to the shown copy, which is the one that the screen needs
        // for the view.
        PlayerComponent.TryPlayCard(TestMatch.Screen.AddCardToHand(card)!.Get<CardView>()!,
            target is null ? null : TargetData.Card(target));
        // The type and the card id are both checked, because other kinds of action can name the
        // same card, such as an attack by a fighter that was played before.
        TurnAction? FindAction() => FindLatestAction(action =>
            action.actionType == ActionType.PlayHandCard && action.cardID1.id == cardId);
        // The action can be recorded while its effects are still running. Waiting for the queue
        // and the steps as well makes the returned outcomes cover what the card did.
        match.AdvanceUntil(() => FindAction() is not null && GameplayService.ActionQueue.IsIdle
            && GameplayService.steps.IsIdle);
        match.Advance(0.5f);
        return FindAction()!;
    }
}
