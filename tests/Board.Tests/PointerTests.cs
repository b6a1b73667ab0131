using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Battle.History;
using Korvu.Game.Screens.Battle.Previews;
using Korvu.Game.UI.Alerts;

namespace Korvu.Board.Tests;

public sealed class PointerTests : IDisposable
{
    const int FighterId = 3, FighterNeedingTargetWhenPlayedId = 450, WeaponId = 458, SpellWithoutTargetId = 220,
        SpellForOwnFighterId = 15, SpellAgainstEnemyFighterId = 435, SpellSummoningTwoFightersId = 317;

    const int PowerWithTargetId = (int)KorvPower.QuickStudy;

    static readonly Vector2 TablePosition = new(640, 330), PositionBesideTable = new(560, 480),
        PowerPosition = new(274, 525), EndTurnButtonPosition = new(1165, 360);

    TestMatch match = null!;
    TestPointer finger = null!;

    void StartMatch()
    {
        match = new TestMatch();
        finger = new TestPointer(match);
    }

    static PlayerInfo Player => TestMatch.Player;

    static int Mana => Player.mana.effectiveValue;

    public void Dispose() => match.Dispose();

    [Fact]
    public void A_held_card_stays_selected_while_the_finger_passes_other_cards_on_the_way_to_the_table()
    {
        StartMatch();
        // Blocks dragging. A dragged card always stays selected, but this test is about a card that is only held.
        TestMatch.Screen.ftueBlockPlayingHandCards = true;
        var card = (CardView)Player.HandCards[0];
        var cardPosition = TestPointer.ScreenPositionOf(card);
        finger.Press(cardPosition);
        finger.Wait(0.5f);
        finger.Move(cardPosition + new Vector2(600, -220), seconds: 0.6f);
        Assert.Same(card.Object, TestMatch.Screen.currentSelectedCard);
        finger.Release();
        finger.Wait(0.2f);
        // An open preview would disable input.
        Assert.True(TestMatch.Screen.inputEnabled);
    }

    [Fact]
    public void The_preview_of_a_dragged_card_closes_when_the_card_returns_to_the_hand()
    {
        StartMatch();
        var card = FindPlayableCard();
        finger.Press(TestPointer.ScreenPositionOf(card));
        finger.Wait(0.5f);
        Assert.NotEmpty(match.World.FindAll<UI_RuntimeCardPreviewManager>());
        // After a single frame, the card is dragged, but its preview is still open.
        finger.Move(TablePosition, seconds: 0.01f);
        ((IBattleScreen)TestMatch.Screen).CancelDragAndTargeting();
        finger.Release();
        finger.Wait(0.5f);
        Assert.Empty(match.World.FindAll<UI_RuntimeCardPreviewManager>());
    }

    [Fact]
    public void A_tapped_card_is_not_dragged_when_the_finger_then_aims_an_attack()
    {
        StartMatch();
        finger.Tap(TestPointer.ScreenPositionOf(FindPlayableCard()));
        finger.Wait(0.2f);
        var attacker = FindAttacker();
        finger.Press(TestPointer.ScreenPositionOf(attacker));
        finger.Wait(0.5f);
        finger.Move(TestPointer.ScreenPositionOf(FindTarget(attacker)));
        finger.Wait(0.3f);
        // The cursor state is only about cards in the hand. Attacks do not change it.
        Assert.Equal(CursorState.Idle, TestMatch.Screen.interactionHandler.cursorState);
    }

    [Fact]
    public void A_whole_turn_can_be_played_with_one_finger()
    {
        StartMatch();
        var film = match.CreateFilmStrip(columnCount: 4);
        var attacker = FindAttacker();
        finger.Press(TestPointer.ScreenPositionOf(attacker));
        finger.Wait(0.5f);
        finger.Move(TestPointer.ScreenPositionOf(FindTarget(attacker)));
        CaptureFrames(count: 1, intervalSeconds: 0.3f);
        finger.Release();
        CaptureFrames(count: 6, intervalSeconds: 0.15f);
        match.AdvanceUntil(() => attacker.attacksTaken == 1 && TestMatch.Screen.inputEnabled);
        finger.Wait(2);

        // A spell that is released beside the table stays in the hand, even after a fast drag.
        var manaBefore = Mana;
        var spell = Player.HandCards.OfType<CardView>().First(
            static view => view.card.cardId.id == SpellAgainstEnemyFighterId);
        finger.Press(TestPointer.ScreenPositionOf(spell));
        finger.Move(PositionBesideTable, seconds: 1 / 60f);
        finger.Release();
        finger.Wait(0.5f);
        Assert.Null(TestMatch.Screen.currentTargetArrow);

        var cardCount = Player.HandCards.Count;
        finger.Drag(TestPointer.ScreenPositionOf(spell), PositionBesideTable);
        finger.Wait(0.5f);
        Assert.Equal((manaBefore, cardCount), (Mana, Player.HandCards.Count));
        finger.Press(TestPointer.ScreenPositionOf(spell));
        finger.Move(TablePosition);
        finger.Move(TestPointer.ScreenPositionOf(spell.GetTargets()[0]));
        CaptureFrames(count: 1, intervalSeconds: 0.2f);
        finger.Release();
        CaptureFrames(count: 3, intervalSeconds: 0.5f);
        var manaAfterSpell = manaBefore - spell.manaCost;
        Assert.Equal(manaAfterSpell, Mana);
        finger.Wait(2);

        finger.Tap(PowerPosition);
        CaptureFrames(count: 3, intervalSeconds: 0.3f);
        Assert.True(Mana < manaAfterSpell);
        finger.Wait(2);

        finger.Tap(EndTurnButtonPosition);
        match.AdvanceUntil(() => !Player.isActivePlayer);
        film.Save("finger", frameWidth: 640);

        void CaptureFrames(int count, float intervalSeconds)
        {
            for (; count > 0; count--)
            {
                finger.Wait(intervalSeconds);
                film.Capture(count: 1, intervalSeconds: 0);
            }
        }
    }

    [Fact]
    public void The_preview_of_a_power_closes_when_the_finger_starts_to_aim()
    {
        StartMatch();
        Player.korvPower = AbilityService.instance.CreateRuntimePower(PowerWithTargetId);
        finger.Press(PowerPosition);
        finger.Wait(0.5f);
        Assert.NotEmpty(match.World.FindAll<UI_RuntimePowerPreviewManager>());
        finger.Move(PositionBesideTable);
        finger.Wait(0.5f);
        Assert.Empty(match.World.FindAll<UI_RuntimePowerPreviewManager>());
    }

    [Fact]
    public void A_power_without_a_target_is_used_as_soon_as_the_finger_drags_it()
    {
        StartMatch();
        var powerHolder = TestMatch.Screen.playerPowerHolder!;
        Player.korvPower!.korvuPowerCost = 0;
        finger.Press(PowerPosition);
        finger.Wait(0.5f);
        Assert.NotEmpty(match.World.FindAll<UI_RuntimePowerPreviewManager>());
        Assert.Equal(0, powerHolder.attacksTaken);
        finger.Move(PositionBesideTable);
        finger.Release();
        finger.Wait(0.5f);
        Assert.Equal((true, 1), (TestMatch.Screen.inputEnabled, powerHolder.attacksTaken));
        Assert.Empty(match.World.FindAll<UI_RuntimePowerPreviewManager>());
    }

    [Fact]
    public void Opening_the_menu_cancels_the_dragging_of_a_card()
    {
        StartMatch();
        TestMatch.Screen.currentSelectedCard = ((CardView)Player.HandCards[0]).Object;
        TestMatch.Screen.interactionHandler.SetCursorState(CursorState.DraggingCard);
        finger.Wait(0.1f);
        var hud = match.World.Find<PNL_GameplayUI>()!;
        hud.UI_MenuButton();
        hud.UI_HideMenu();
        finger.Wait(0.5f);
        Assert.Equal((CursorState.Idle, null),
            (TestMatch.Screen.interactionHandler.cursorState, TestMatch.Screen.currentSelectedCard));
    }

    [Fact]
    public void A_dropped_fighter_waits_until_nothing_moves_and_then_until_the_player_chooses_its_target()
    {
        StartMatch();
        KeepLeftmostFighters(6);
        var fighterCard = AddCardAndMana(FighterNeedingTargetWhenPlayedId);
        finger.Wait(3);
        var enemy = ((BoardCreature)TestMatch.Opponent.BoardCards[0]).Object;
        // Makes the enemy count as moving.
        CardAnimation.SetTransformUsed(enemy);
        finger.Drag(TestPointer.ScreenPositionOf(fighterCard), TablePosition);
        finger.Wait(0.3f);
        // A tap on another fighter must not start an attack now.
        finger.Tap(TestPointer.ScreenPositionOf(FindAttacker()));
        // Rearranging the hand must not move the waiting fighter back to the hand.
        CardAnimation.RearrangeHand(isBottom: true);
        finger.Wait(1);
        CardAnimation.TransformFinished(enemy);
        finger.Wait(1.2f);
        var arrow = Assert.IsType<SpellTargetingArrow>(Assert.Single(match.World.FindAll<TargetingArrow>()));
        Assert.Equal(fighterCard.targetPosition.Z, fighterCard.Object.Position.Z, 0.1f);

        var neighbour = Player.BoardCards.OfType<BoardCreature>()
            .MinBy(view => Vector3.Distance(view.Object.Position, fighterCard.Object.Position))!;
        var edgeOfNeighbour =
            Vector2.Lerp(TestPointer.ScreenPositionOf(neighbour), TestPointer.ScreenPositionOf(fighterCard), 0.47f);
        finger.Move(edgeOfNeighbour);
        finger.Wait(0.1f);
        Assert.Same(neighbour, arrow.selectedCard);

        // The "End turn" button now only returns the fighter to the hand.
        finger.Tap(EndTurnButtonPosition);
        finger.Wait(2);
        Assert.Equal((null, true), (TestMatch.Screen.currentTargetArrow, Player.isActivePlayer));
        Assert.Contains(fighterCard, Player.HandCards);
    }

    [Fact]
    public void The_tap_that_closes_a_preview_does_nothing_else()
    {
        StartMatch();
        var film = match.CreateFilmStrip(columnCount: 2);
        var card = AddCardAndMana(SpellWithoutTargetId);
        finger.Wait(3);
        var fighter = FindAttacker();
        Player.korvPower!.korvuPowerCost = 0;
        var stateBefore = GetState();
        foreach (var (heldPosition, tappedPosition) in new[]
        {
            (TestPointer.ScreenPositionOf(card), TablePosition),
            (TestPointer.ScreenPositionOf(fighter), TestPointer.ScreenPositionOf(fighter)),
            (PowerPosition, PowerPosition), (PowerPosition, EndTurnButtonPosition),
        })
        {
            finger.Press(heldPosition);
            finger.Wait(0.5f);
            finger.Release();
            finger.Wait(0.5f);
            film.Capture(count: 1, intervalSeconds: 0);
            Assert.True(Assert.Single(match.World.FindAll<UI_RuntimePreviewManager>()).tapToCloseText.IsActive);
            finger.Tap(tappedPosition);
            finger.Wait(1);
            Assert.Empty(match.World.FindAll<UI_RuntimePreviewManager>());
            Assert.Equal(stateBefore, GetState());
        }
        film.Save("reading", frameWidth: 640);

        (int, int, int, bool, TargetingArrow?, bool) GetState() => (Mana, Player.HandCards.Count,
            TestMatch.Screen.playerPowerHolder.attacksTaken + fighter.attacksTaken, Player.isActivePlayer,
            TestMatch.Screen.currentTargetArrow.NullIfDestroyed(), TestMatch.Screen.inputEnabled);
    }

    [Fact]
    public void A_preview_closes_when_the_match_is_decided()
    {
        StartMatch();
        Player.korvPower!.korvuPowerCost = 0;
        finger.Press(PowerPosition);
        finger.Wait(0.5f);
        Assert.NotEmpty(match.World.FindAll<UI_RuntimePreviewManager>());
        finger.Release();
        ((IBattleScreen)TestMatch.Screen).OnMatchDecided();
        finger.Wait(0.5f);
        Assert.Empty(match.World.FindAll<UI_RuntimePreviewManager>());
        Assert.False(TestMatch.Screen.inputEnabled);
    }

    [Fact]
    public void An_attack_can_be_chosen_with_clicks_that_last_one_frame()
    {
        StartMatch();
        var attacker = FindAttacker();
        foreach (var clickedFighter in (ReadOnlySpan<BoardCreature>)[attacker, FindTarget(attacker)])
        {
            finger.Press(TestPointer.ScreenPositionOf(clickedFighter));
            finger.Release();
            finger.Wait(0.2f);
        }
        match.AdvanceUntil(() => attacker.attacksTaken == 1);
    }

    [Fact]
    public void A_queued_attack_does_not_happen_if_the_attacker_has_died_meanwhile()
    {
        StartMatch();
        var attacker = FindAttacker();
        foreach (var copy in TestMatch.GetCopies(attacker.card!))
        {
            copy.life.baseValue = 1;
            // Allows two attacks.
            copy.AddKeyword((int)CardPassivesEnum.Speedy, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);
        }
        var target = FindTarget(attacker);
        var targetCopies = TestMatch.GetCopies(target.card!);
        foreach (var copy in targetCopies)
            (copy.attack.baseValue, copy.life.baseValue) = (9, 50);
        finger.Wait(0.5f);
        GameplayService.ActionQueue.QueueAction(new ActionQueueItem(RunSlowAction()));
        for (var i = 0; i < 2; i++)
        {
            finger.Press(TestPointer.ScreenPositionOf(attacker));
            finger.Move(TestPointer.ScreenPositionOf(target));
            finger.Wait(0.1f);
            finger.Release();
        }
        finger.Wait(3.6f);
        Assert.DoesNotContain(attacker, Player.BoardCards);
        Assert.False(attacker.Object.IsActive);
        Assert.Single(targetCopies.Select(copy => copy.life.effectiveValue).Distinct());
    }

    [Fact]
    public void A_queued_attack_does_not_hit_a_fighter_that_has_received_Stealth_meanwhile()
    {
        StartMatch();
        var attacker = FindAttacker();
        var target = FindTarget(attacker);
        GameplayService.ActionQueue.QueueAction(new ActionQueueItem(RunSlowAction()));
        finger.Press(TestPointer.ScreenPositionOf(attacker));
        finger.Move(TestPointer.ScreenPositionOf(target));
        finger.Wait(0.1f);
        finger.Release();
        Assert.Equal(1, GameplayService.ActionQueue.GetQueueLength());
        foreach (var copy in TestMatch.GetCopies(target.card!))
        {
            copy.RemoveKeyword(CardPassivesEnum.Guardian);
            copy.AddKeyword((int)CardPassivesEnum.Stealth, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);
        }
        finger.Wait(5);
        // A hit would remove Stealth.
        Assert.All(TestMatch.GetCopies(target.card!),
            static copy => Assert.True(copy.HasKeyword(CardPassivesEnum.Stealth)));
    }

    [Fact]
    public void A_click_in_a_slow_frame_does_not_count_as_holding()
    {
        StartMatch();
        var input = match.World.Input;
        Player.korvPower = AbilityService.instance.CreateRuntimePower(PowerWithTargetId);
        finger.Move(PowerPosition);
        foreach (var (isDown, frameSeconds) in new[] { (true, 0.4f), (true, 0.02f), (false, 0.02f) })
        {
            input.SetPointer(input.PointerPosition, isDown);
            match.World.RunFrame(frameSeconds);
        }
        match.Advance(0.5f);
        Assert.Empty(match.World.FindAll<UI_RuntimePowerPreviewManager>());
        Assert.Single(match.World.FindAll<TargetingArrow>());
    }

    [Fact]
    public void A_double_click_starts_aiming_and_a_click_beside_the_table_cancels_it()
    {
        StartMatch();
        Player.korvPower = AbilityService.instance.CreateRuntimePower(PowerWithTargetId);
        Player.korvPower.korvuPowerCost = 0;
        var attacker = FindAttacker();
        foreach (var position in (ReadOnlySpan<Vector2>)[PowerPosition, TestPointer.ScreenPositionOf(attacker)])
        {
            finger.Tap(position);
            finger.Tap(position);
            finger.Wait(0.5f);
            Assert.Single(match.World.FindAll<TargetingArrow>());
            finger.Tap(PositionBesideTable);
            finger.Wait(0.5f);
            Assert.Empty(match.World.FindAll<TargetingArrow>());
        }
    }

    [Fact]
    public void A_weapon_is_only_played_if_it_is_dropped_on_the_table()
    {
        StartMatch();
        var weapon = AddCardAndMana(WeaponId);
        finger.Wait(3);
        var handPosition = TestPointer.ScreenPositionOf(weapon);
        finger.Drag(handPosition, PositionBesideTable);
        finger.Wait(3);
        Assert.Empty(Player.weapons.cards);
        Assert.InRange(Vector2.Distance(handPosition, TestPointer.ScreenPositionOf(weapon)), 0, 1);
        finger.Drag(handPosition, TablePosition);
        finger.Wait(3);
        Assert.Equal(WeaponId, Assert.Single(Player.weapons.cards).cardId.id);
    }

    [Fact]
    public void A_spell_targets_the_fighter_on_which_it_is_dropped_even_after_a_fast_drag()
    {
        StartMatch();
        foreach (var frameCount in new[] { 1, 2, 3, 12 })
        {
            DragQuickly(frameCount, (BoardCreature)Player.BoardCards[0]);
            match.AdvanceUntil(static () => Player.HandCards.OfType<CardView>()
                .All(static card => card.card.cardId.id != SpellForOwnFighterId));
            Assert.Null(TestMatch.Screen.currentTargetArrow);
        }
        DragQuickly(frameCount: 1, (BoardCreature)TestMatch.Opponent.BoardCards[0]);
        Assert.Equal(LocIDs.Gameplay_WrongTarget,
            (int)Assert.Single(match.World.FindAll<TextAlert>()).Label.AssignedLocID);

        void DragQuickly(int frameCount, BoardCreature target)
        {
            var card = AddCardAndMana(SpellForOwnFighterId);
            finger.Wait(3);
            finger.Press(TestPointer.ScreenPositionOf(card));
            finger.Move(TestPointer.ScreenPositionOf(target), seconds: (frameCount - 0.5f) / 60);
            finger.Release();
            finger.Wait(0.2f);
        }
    }

    [Fact]
    public void A_fighter_lands_where_it_was_dropped_even_after_a_fast_drag()
    {
        StartMatch();
        KeepLeftmostFighters(4);
        finger.Wait(2);
        foreach (var indexInRow in new[] { 0, 3, 6 })
        {
            var fighterCard = AddCardAndMana(FighterId);
            finger.Wait(3);
            var row = GetFightersFromLeftToRight();
            var centerOfNeighboursX =
                (TestPointer.ScreenPositionOf(row[Math.Max(0, indexInRow - 1)]).X
                    + TestPointer.ScreenPositionOf(row[Math.Min(indexInRow, row.Count - 1)]).X) / 2;
            var dropX = centerOfNeighboursX + (indexInRow == 0 ? -60 : indexInRow == row.Count ? 60 : 0);
            finger.Press(TestPointer.ScreenPositionOf(fighterCard));
            finger.Move(new(dropX, TablePosition.Y), seconds: 0.12f);
            finger.Release();
            finger.Wait(4);
            Assert.Equal(indexInRow,
                GetFightersFromLeftToRight().FindIndex(fighter => fighter.card == fighterCard.card));
            Assert.Equal(GetFightersFromLeftToRight().Select(static fighter => fighter.card),
                Player.board.cards.OrderBy(static boardCard => boardCard.boardIndex));
        }
    }

    [Fact]
    public void Fighters_stand_at_equal_distances_after_a_spell_has_summoned_others()
    {
        StartMatch();
        KeepLeftmostFighters(5);
        var spell = AddCardAndMana(SpellSummoningTwoFightersId);
        finger.Wait(3);
        finger.Drag(TestPointer.ScreenPositionOf(spell), TablePosition);
        match.AdvanceUntil(static () => Player.BoardCards.Count == 7);
        finger.Wait(5);
        var positions = GetFightersFromLeftToRight().ConvertAll(static fighter => fighter.Object.Position.X);
        var distances = positions.Zip(positions.Skip(1), static (left, right) => right - left).ToList();
        Assert.InRange(distances.Max() - distances.Min(), 0, 0.01f);
    }

    [Fact]
    public void A_refused_action_shows_the_reason()
    {
        StartMatch();
        var fightersWithAttack = Player.BoardCards.OfType<BoardCreature>()
            .Where(static view => view.AttackStat!.effectiveValue > 0).ToList();
        var eagerFighter = fightersWithAttack.Find(static view => view.card!.HasKeyword(CardPassivesEnum.Eager))!;
        Assert.Equal(LocIDs.Gameplay_MustRest,
            AttackHeroAndReadAlertTextId(
                fightersWithAttack.Find(static view => view.card!.HasKeyword(CardPassivesEnum.Sleep))!));
        Assert.Equal(LocIDs.Gameplay_GuardianFirst, AttackHeroAndReadAlertTextId(eagerFighter));
        foreach (var enemy in TestMatch.Opponent.board.cards)
            enemy.RemoveKeyword(CardPassivesEnum.Guardian);
        Assert.Equal(LocIDs.Gameplay_EagerCannotAttackHero, AttackHeroAndReadAlertTextId(eagerFighter));
        Assert.Equal(0, eagerFighter.attacksTaken);
        Assert.Equal(LocIDs.Gameplay_NoAttack,
            AttackHeroAndReadAlertTextId(Player.BoardCards.OfType<BoardCreature>()
                .First(static view => view.AttackStat!.effectiveValue == 0)));
        Assert.Equal(LocIDs.Gameplay_NoAttack, AttackHeroAndReadAlertTextId((PlayerAvatar)Player.avatar!));
        Assert.Equal(LocIDs.Gameplay_BoardFull, (int)AddCardAndMana(FighterId).RefusalTextId);
        (Player.korvPower, Player.life.baseValue) =
            (AbilityService.instance.CreateRuntimePower((int)KorvPower.LickingWounds), Player.life.maxValue);
        Assert.True(TestMatch.Screen.playerPowerHolder.CardPlayable(checkEndTurnAction: true));
        Player.mana.baseValue = 0;
        finger.Tap(PowerPosition);
        Assert.Equal(LocIDs.Gameplay_TooDear, ReadAlertTextId());

        int AttackHeroAndReadAlertTextId(BoardCreature attacker)
        {
            finger.Drag(TestPointer.ScreenPositionOf(attacker),
                TestPointer.ScreenPositionOf((PlayerAvatar)TestMatch.Opponent.avatar!));
            return ReadAlertTextId();
        }

        int ReadAlertTextId()
        {
            finger.Wait(0.2f);
            int textId = Assert.Single(match.World.FindAll<TextAlert>()).Label.AssignedLocID;
            match.AdvanceUntil(() => match.World.FindAll<TextAlert>().Count() == 0);
            return textId;
        }
    }

    [Fact]
    public void The_history_and_the_menu_close_when_the_match_is_decided()
    {
        StartMatch();
        var hud = match.World.Find<PNL_GameplayUI>()!;
        hud.UI_TurnHistoryButton();
        hud.UI_MenuButton();
        ((IBattleScreen)TestMatch.Screen).OnMatchDecided();
        Assert.False(hud.IsTableCovered);
        Assert.Empty(match.World.FindAll<UI_TurnHistoryManager>());
        Assert.False(TestMatch.Screen.inputEnabled);
    }

    static CardView FindPlayableCard() =>
        Player.HandCards.OfType<CardView>().First(static view => view.CardPlayable(checkEndTurnAction: true));

    static BoardCreature FindAttacker() =>
        Player.BoardCards.OfType<BoardCreature>().First(static view => view.CardPlayable(checkEndTurnAction: true));

    static BoardCreature FindTarget(BoardCreature attacker) =>
        attacker.GetTargets().First(static view => view is not PlayerAvatar);

    static CardView AddCardAndMana(int cardId)
    {
        Player.mana.baseValue = 5;
        var handCard =
            TestMatch.Screen.AddCardToHand(Player.CreateCardAndAddToHand(new CardID(cardId, _isGold: false))!)!;
        CardAnimation.RearrangeHand(isBottom: true);
        return handCard.Get<CardView>()!;
    }

    static List<BoardCreature> GetFightersFromLeftToRight() =>
        [.. Player.BoardCards.OfType<BoardCreature>().OrderBy(static fighter => fighter.Object.Position.X)];

    static void KeepLeftmostFighters(int count)
    {
        foreach (var fighter in GetFightersFromLeftToRight().Skip(count))
        {
            Player.board.RemoveCard(fighter.card!);
            Player.BoardCards.Remove(fighter);
            fighter.Object.Destroy();
        }
        CardAnimation.RearrageBoard(_onCompleteCallback: null, _isBottom: true, _waitForOtherAnimations: true,
            _newCard: null, _mouseX: 0, updatePlacementIndexes: true);
    }

    static IEnumerator RunSlowAction()
    {
        yield return Wait.Seconds(1.5f);
    }
}
