using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Battle.History;
using Korvu.Game.Screens.Battle.Previews;
using Korvu.Game.UI.Alerts;

namespace Korvu.Board.Tests;

/// <summary>Tests how players use their cards with one finger.</summary>
public sealed class PointerTests
{
    static readonly Vector2 Table = new(640, 330), BesideTable = new(560, 480),
        Power = new(274, 525), Gong = new(1165, 360);

    /// <summary>
    /// A fighter that strengthens another fighter when it is played. The player chooses the other fighter.
    /// </summary>
    const int SpringyStudent = 450;

    const int SoleMate = 458, StrawDummy = 3;

    /// <summary>A spell that targets one of the player's own fighters.</summary>
    const int MugOfCourage = 15;

    /// <summary>A spell without a target.</summary>
    const int FirstHowl = 220;

    /// <summary>A spell that targets an enemy fighter. Every arena deals this card.</summary>
    const int SpinKick = 435;

    static PlayerInfo Own => Arena.Own;

    static int Barks => Own.mana.effectiveValue;

    [Fact]
    public void A_card_dragged_across_its_neighbours_stays_selected_and_leaves_no_preview_behind()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        Arena.Screen.ftueBlockPlayingHandCards = true;
        var first = (CardView)Own.HandCards[0];
        var from = Finger.PositionOf(first);
        finger.Press(from);
        finger.Wait(0.5f);
        finger.Move(from + new Vector2(600, -220), 0.6f);
        Assert.Same(first.Object, Arena.Screen.currentSelectedCard);
        finger.Release();
        finger.Wait(0.2f);
        Assert.True(Arena.Screen.inputEnabled);
    }

    [Fact]
    public void A_card_that_leaves_the_hand_as_the_turn_ends_closes_its_preview()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        var card = Own.HandCards.OfType<CardView>().First(view => view.CardPlayable(true));
        finger.Press(Finger.PositionOf(card));
        finger.Wait(0.5f);
        Assert.NotEmpty(arena.World.FindAll<UI_RuntimeCardPreviewManager>());
        finger.Move(Table, 0.01f);
        ((IBattleScreen)Arena.Screen).ReturnUnplayedCards();
        finger.Release();
        finger.Wait(0.5f);
        Assert.Empty(arena.World.FindAll<UI_RuntimeCardPreviewManager>());
    }

    [Fact]
    public void A_whole_turn_can_be_played_with_one_finger()
    {
        using var arena = new Arena();
        var (finger, film) = (new Finger(arena), arena.CreateFilmStrip(4));

        // A card that was only touched stays in the hand when the player then touches the table.
        finger.Tap(Finger.PositionOf(Own.HandCards.OfType<CardView>().First(view => view.CardPlayable(true))));
        finger.Wait(0.2f);

        // If a player holds a fighter for a long time before aiming, the preview closes by itself.
        var attacker = Own.BoardCards.OfType<BoardCreature>().First(view => view.CardPlayable(true));
        var target = attacker.GetTargets().First(view => view is not PlayerAvatar);
        finger.Press(Finger.PositionOf(attacker));
        finger.Wait(0.5f);
        finger.Move(Finger.PositionOf(target));
        CaptureFrames(1, 0.3f);
        Assert.Equal(CursorState.Idle, Arena.Screen.interactionHandler.cursorState);
        finger.Release();
        CaptureFrames(6, 0.15f);
        // The referee needs some time to answer.
        arena.AdvanceUntil(() => attacker.attacksTaken == 1 && Arena.Screen.inputEnabled);
        finger.Wait(2);

        // A fighter that may attack twice and dies in its first attack must leave the board, even if the player ordered
        // the second attack while another action was still being shown.
        foreach (var copy in GetCopies(attacker.card!))
        {
            copy.life.baseValue = 1;
            copy.AddKeyword((int)CardPassivesEnum.Speedy, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);
        }
        attacker.ResetAttackCount();
        target = attacker.GetTargets().First(view => view is not PlayerAvatar);
        var targetCopies = GetCopies(target.card!);
        foreach (var copy in targetCopies)
            (copy.attack.baseValue, copy.life.baseValue) = (9, 50);
        finger.Wait(0.5f);
        GameplayService.ActionQueue.QueueAction(new ActionQueueItem(RunSlowAction()));
        for (var order = 0; order < 2; order++)
        {
            finger.Press(Finger.PositionOf(attacker));
            finger.Move(Finger.PositionOf(target));
            finger.Wait(0.1f);
            finger.Release();
        }
        CaptureFrames(12, 0.3f);
        Assert.DoesNotContain(attacker, Own.BoardCards);
        Assert.False(attacker.Object.IsActive);
        Assert.Single(targetCopies.Select(copy => copy.life.effectiveValue).Distinct());

        // A spell that leaves the hand too quickly to be aimed returns to the hand.
        var (spell, barks) =
            (Own.HandCards.OfType<CardView>().First(static view => view.card.cardId.id == SpinKick), Barks);
        finger.Press(Finger.PositionOf(spell));
        finger.Move(BesideTable, 1 / 60f);
        finger.Release();
        finger.Wait(0.5f);
        Assert.Null(Arena.Screen.currentTargetArrow);

        // An arrow without a target costs nothing.
        var cards = Own.HandCards.Count;
        finger.Drag(Finger.PositionOf(spell), BesideTable);
        finger.Wait(0.5f);
        Assert.Equal((barks, cards), (Barks, Own.HandCards.Count));
        finger.Press(Finger.PositionOf(spell));
        finger.Move(Table);
        finger.Move(Finger.PositionOf(spell.GetTargets()[0]));
        CaptureFrames(1, 0.2f);
        finger.Release();
        CaptureFrames(3, 0.5f);
        Assert.Equal(barks - spell.manaCost, Barks);
        finger.Wait(2);

        // A player can read the description of the hero power before aiming it.
        var power = Own.korvPower;
        Own.korvPower = AbilityService.instance.CreateRuntimePower((int)KorvPower.QuickStudy);
        finger.Press(Power);
        finger.Wait(0.5f);
        Assert.NotEmpty(arena.World.FindAll<UI_RuntimePowerPreviewManager>());
        finger.Move(BesideTable);
        finger.Wait(0.5f);
        Assert.Empty(arena.World.FindAll<UI_RuntimePowerPreviewManager>());
        finger.Release();
        finger.Wait(0.5f);
        Own.korvPower = power;

        finger.Tap(Power);
        CaptureFrames(3, 0.3f);
        Assert.True(Barks < barks - spell.manaCost);
        finger.Wait(2);

        // The description of a power without a target can be read without using the power, until the finger pulls it.
        var holder = Arena.Screen.playerPowerHolder!;
        holder.ResetAttackCount();
        foreach (var copy in (ReadOnlySpan<GameState>)[MasterServerManager.Instance!.gameState,
            GameplayService.gameState])
            copy.GetPlayer(Own.photonID)!.hasUsedPower = false;
        Own.korvPower!.korvuPowerCost = 0;
        finger.Press(Power);
        finger.Wait(0.5f);
        Assert.NotEmpty(arena.World.FindAll<UI_RuntimePowerPreviewManager>());
        Assert.Equal(0, holder.attacksTaken);
        finger.Move(BesideTable);
        finger.Release();
        finger.Wait(0.5f);
        Assert.Equal((true, 1), (Arena.Screen.inputEnabled, holder.attacksTaken));
        Assert.Empty(arena.World.FindAll<UI_RuntimePowerPreviewManager>());
        finger.Wait(2);

        // While earlier actions are shown, a fighter that needs a target waits above the table. It does not return to
        // the hand, and other cards cannot be aimed.
        var student = AddToHand(SpringyStudent);
        finger.Wait(3);
        var awakeFighter = Own.BoardCards.OfType<BoardCreature>().First();
        awakeFighter.card!.RemoveKeyword(CardPassivesEnum.Sleep);
        var movingObject = ((BoardCreature)Arena.Enemy.BoardCards[0]).Object;
        CardAnimation.SetTransformUsed(movingObject);
        finger.Drag(Finger.PositionOf(student), Table);
        finger.Wait(0.3f);
        Assert.True(awakeFighter.CardPlayable(true));
        finger.Tap(Finger.PositionOf(awakeFighter));
        CardAnimation.RearrangeHand(true);
        finger.Wait(1);
        CardAnimation.TransformFinished(movingObject);
        CaptureFrames(4, 0.3f);
        var arrow = Assert.IsType<SpellTargetingArrow>(Assert.Single(arena.World.FindAll<TargetingArrow>()));
        Assert.Equal(student.targetPosition.Z, student.Object.Position.Z, 0.1f);

        // The neighbour of the waiting fighter can be targeted, up to the edge of the waiting fighter.
        var neighbour = Own.BoardCards.OfType<BoardCreature>()
            .MinBy(view => Vector3.Distance(view.Object.Position, student.Object.Position))!;
        finger.Move(Vector2.Lerp(Finger.PositionOf(neighbour), Finger.PositionOf(student), 0.47f));
        CaptureFrames(1, 0.1f);
        Assert.Same(neighbour, arrow.selectedCard);
        // Ending the turn returns the waiting fighter to the hand instead of paying for it.
        finger.Tap(Gong);
        finger.Wait(2);
        Assert.Equal((null, true), (Arena.Screen.currentTargetArrow, Own.isActivePlayer));
        Assert.Contains(student, Own.HandCards);

        // A pause takes the card from the player's finger.
        Arena.Screen.currentSelectedCard = ((CardView)Own.HandCards[0]).Object;
        Arena.Screen.interactionHandler.SetCursorState(CursorState.DraggingCard);
        finger.Wait(0.1f);
        var hud = arena.World.Find<PNL_GameplayUI>()!;
        hud.UI_MenuButton();
        hud.UI_HideMenu();
        finger.Wait(0.5f);
        Assert.Equal((CursorState.Idle, null),
            (Arena.Screen.interactionHandler.cursorState, Arena.Screen.currentSelectedCard));
        finger.Tap(Gong);
        arena.AdvanceUntil(() => !Own.isActivePlayer);
        film.Save("finger", 640);

        void CaptureFrames(int frames, float interval)
        {
            for (; frames > 0; frames--)
            {
                finger.Wait(interval);
                film.Capture(1, 0);
            }
        }
    }

    [Fact]
    public void A_card_that_was_held_stays_readable_until_the_next_tap_which_only_closes_it()
    {
        using var arena = new Arena();
        var (finger, film) = (new Finger(arena), arena.CreateFilmStrip(2));
        // The state contains everything that a tap could use up or end.
        var card = AddToHand(FirstHowl);
        finger.Wait(3);
        var fighter = Own.BoardCards.OfType<BoardCreature>().First(static view => view.CardPlayable(true));
        Own.korvPower!.korvuPowerCost = 0;
        var before = GetState();
        foreach (var (held, tapped) in new[]
        {
            (Finger.PositionOf(card), Table), (Finger.PositionOf(fighter), Finger.PositionOf(fighter)),
            (Power, Power), (Power, Gong),
        })
        {
            finger.Press(held);
            finger.Wait(0.5f);
            finger.Release();
            finger.Wait(0.5f);
            film.Capture(1, 0);
            Assert.True(Assert.Single(arena.World.FindAll<UI_RuntimePreviewManager>()).tapToCloseText.IsActive);
            finger.Tap(tapped);
            finger.Wait(1);
            Assert.Empty(arena.World.FindAll<UI_RuntimePreviewManager>());
            Assert.Equal(before, GetState());
        }
        film.Save("reading", 640);

        // The end of the match does not wait for a tap.
        finger.Press(Power);
        finger.Wait(0.5f);
        finger.Release();
        ((IBattleScreen)Arena.Screen).EndInput();
        finger.Wait(0.5f);
        Assert.Empty(arena.World.FindAll<UI_RuntimePreviewManager>());
        Assert.False(Arena.Screen.inputEnabled);

        (int, int, int, bool, TargetingArrow?, bool) GetState() => (Barks, Own.HandCards.Count,
            Arena.Screen.playerPowerHolder.attacksTaken + fighter.attacksTaken, Own.isActivePlayer,
            Arena.Screen.currentTargetArrow.OrNull(), Arena.Screen.inputEnabled);
    }

    [Fact]
    public void An_attack_can_be_chosen_with_clicks_that_last_one_frame()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        var attacker = Own.BoardCards.OfType<BoardCreature>().First(static view => view.CardPlayable(true));
        foreach (var clicked in (ReadOnlySpan<BoardCreature>)[attacker,
            attacker.GetTargets().First(static view => view is not PlayerAvatar)])
        {
            finger.Press(Finger.PositionOf(clicked));
            finger.Release();
            finger.Wait(0.2f);
        }
        arena.AdvanceUntil(() => attacker.attacksTaken == 1);
    }

    [Fact]
    public void A_delayed_attack_does_not_hit_a_fighter_that_has_hidden_meanwhile()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        var attacker = Own.BoardCards.OfType<BoardCreature>().First(static view => view.CardPlayable(true));
        var target = attacker.GetTargets().First(static view => view is not PlayerAvatar);
        GameplayService.ActionQueue.QueueAction(new ActionQueueItem(RunSlowAction()));
        finger.Press(Finger.PositionOf(attacker));
        finger.Move(Finger.PositionOf(target));
        finger.Wait(0.1f);
        finger.Release();
        Assert.Equal(1, GameplayService.ActionQueue.GetQueueLength());
        foreach (var copy in GetCopies(target.card!))
        {
            copy.RemoveKeyword(CardPassivesEnum.Guardian);
            copy.AddKeyword((int)CardPassivesEnum.Stealth, RuntimePassive.PERMANENT, manuelUpdate: false, delay: 0);
        }
        finger.Wait(5);
        Assert.All(GetCopies(target.card!), static copy => Assert.True(copy.HasKeyword(CardPassivesEnum.Stealth)));
    }

    [Fact]
    public void A_click_in_a_slow_frame_does_not_count_as_holding()
    {
        using var arena = new Arena();
        var input = arena.World.Input;
        Own.korvPower = AbilityService.instance.CreateRuntimePower((int)KorvPower.QuickStudy);
        new Finger(arena).Move(Power);
        foreach (var (isDown, seconds) in new[] { (true, 0.4f), (true, 0.02f), (false, 0.02f) })
        {
            input.FeedPointer(input.PointerPosition, isDown);
            arena.World.Step(seconds);
        }
        arena.Advance(0.5f);
        Assert.Empty(arena.World.FindAll<UI_RuntimePowerPreviewManager>());
        Assert.Single(arena.World.FindAll<TargetingArrow>());
    }

    [Fact]
    public void A_double_click_starts_aiming_and_does_not_cancel_it()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        Own.korvPower = AbilityService.instance.CreateRuntimePower((int)KorvPower.QuickStudy);
        Own.korvPower.korvuPowerCost = 0;
        var attacker = Own.BoardCards.OfType<BoardCreature>().First(static view => view.CardPlayable(true));
        foreach (var place in (ReadOnlySpan<Vector2>)[Power, Finger.PositionOf(attacker)])
        {
            finger.Tap(place);
            finger.Tap(place);
            finger.Wait(0.5f);
            Assert.Single(arena.World.FindAll<TargetingArrow>());
            finger.Tap(BesideTable);
            finger.Wait(0.5f);
            Assert.Empty(arena.World.FindAll<TargetingArrow>());
        }
    }

    [Fact]
    public void A_card_dropped_beside_the_boards_returns_to_the_hand()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        var weapon = AddToHand(SoleMate);
        finger.Wait(3);
        var place = Finger.PositionOf(weapon);
        finger.Drag(place, BesideTable);
        finger.Wait(3);
        Assert.Empty(Own.weapons.cards);
        Assert.InRange(Vector2.Distance(place, Finger.PositionOf(weapon)), 0, 1);
        finger.Drag(place, Table);
        finger.Wait(3);
        Assert.Equal(SoleMate, Assert.Single(Own.weapons.cards).cardId.id);
    }

    [Fact]
    public void A_spell_hits_the_target_on_which_it_is_dropped_even_after_a_fast_drag()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        foreach (var frames in new[] { 1, 2, 3, 12 })
        {
            DragQuickly(frames, (BoardCreature)Own.BoardCards[0]);
            arena.AdvanceUntil(static () => Own.HandCards.OfType<CardView>()
                .All(static card => card.card.cardId.id != MugOfCourage));
            Assert.Null(Arena.Screen.currentTargetArrow);
        }
        DragQuickly(1, (BoardCreature)Arena.Enemy.BoardCards[0]);
        Assert.Equal(LocIDs.Gameplay_WrongTarget,
            (int)Assert.Single(arena.World.FindAll<TextAlert>()).Label.AssignedLocID);

        void DragQuickly(int frames, BoardCreature target)
        {
            var card = AddToHand(MugOfCourage);
            finger.Wait(3);
            finger.Press(Finger.PositionOf(card));
            finger.Move(Finger.PositionOf(target), (frames - 0.5f) / 60);
            finger.Release();
            finger.Wait(0.2f);
        }
    }

    [Fact]
    public void A_fighter_lands_where_it_was_dropped_even_after_a_fast_drag()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        foreach (var fighter in GetRow().Skip(4))
        {
            Own.board.RemoveCard(fighter.card!);
            Own.BoardCards.Remove(fighter);
            fighter.Object.Destroy();
        }
        CardAnimation.RearrageBoard(null, true, true, null, 0, true);
        finger.Wait(2);
        foreach (var place in new[] { 0, 3, 6 })
        {
            var card = AddToHand(StrawDummy);
            finger.Wait(3);
            var row = GetRow();
            var between =
                (Finger.PositionOf(row[Math.Max(0, place - 1)]).X
                    + Finger.PositionOf(row[Math.Min(place, row.Count - 1)]).X) / 2;
            finger.Press(Finger.PositionOf(card));
            finger.Move(new(between + (place == 0 ? -60 : place == row.Count ? 60 : 0), Table.Y), 0.12f);
            finger.Release();
            finger.Wait(4);
            Assert.Equal(place, GetRow().FindIndex(fighter => fighter.card == card.card));
            Assert.Equal(GetRow().Select(static fighter => fighter.card),
                Own.board.cards.OrderBy(static other => other.boardIndex));
        }

        static List<BoardCreature> GetRow() =>
            [.. Own.BoardCards.OfType<BoardCreature>().OrderBy(static fighter => fighter.Object.Position.X)];
    }

    [Fact]
    public void A_card_that_cannot_act_says_why()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        var fighters = Own.BoardCards.OfType<BoardCreature>()
            .Where(static view => view.AttackStat!.effectiveValue > 0).ToList();
        var eager = fighters.Find(static view => view.card!.HasKeyword(CardPassivesEnum.Eager))!;
        Assert.Equal(LocIDs.Gameplay_MustRest,
            AttackHero(fighters.Find(static view => view.card!.HasKeyword(CardPassivesEnum.Sleep))!));
        Assert.Equal(LocIDs.Gameplay_GuardianFirst, AttackHero(eager));
        foreach (var enemy in Arena.Enemy.board.cards)
            enemy.RemoveKeyword(CardPassivesEnum.Guardian);
        Assert.Equal(LocIDs.Gameplay_EagerSpares, AttackHero(eager));
        Assert.Equal(0, eager.attacksTaken);
        Assert.Equal(LocIDs.Gameplay_NoAttack,
            AttackHero(Own.BoardCards.OfType<BoardCreature>()
                .First(static view => view.AttackStat!.effectiveValue == 0)));
        Assert.Equal(LocIDs.Gameplay_NoAttack, AttackHero((PlayerAvatar)Own.avatar!));
        Assert.Equal(LocIDs.Gameplay_MatFull, (int)AddToHand(StrawDummy).RefusalText);
        (Own.korvPower, Own.life.baseValue) =
            (AbilityService.instance.CreateRuntimePower((int)KorvPower.LickingWounds), Own.life.maxValue);
        Assert.True(Arena.Screen.playerPowerHolder.CardPlayable(true));
        Own.mana.baseValue = 0;
        finger.Tap(Power);
        Assert.Equal(LocIDs.Gameplay_TooDear, ReadAlert());

        int AttackHero(BoardCreature attacker)
        {
            finger.Drag(Finger.PositionOf(attacker), Finger.PositionOf((PlayerAvatar)Arena.Enemy.avatar!));
            return ReadAlert();
        }

        int ReadAlert()
        {
            finger.Wait(0.2f);
            int textId = Assert.Single(arena.World.FindAll<TextAlert>()).Label.AssignedLocID;
            arena.AdvanceUntil(() => arena.World.FindAll<TextAlert>().Count() == 0);
            return textId;
        }
    }

    [Fact]
    public void Nothing_covers_the_end_of_a_match()
    {
        using var arena = new Arena();
        var hud = arena.World.Find<PNL_GameplayUI>()!;
        hud.UI_TurnHistoryButton();
        hud.UI_MenuButton();
        ((IBattleScreen)Arena.Screen).EndInput();
        Assert.False(hud.IsTableCovered);
        Assert.Empty(arena.World.FindAll<UI_TurnHistoryManager>());
        Assert.False(Arena.Screen.inputEnabled);
    }

    /// <summary>Puts a new card that the player can pay for into the hand on this device.</summary>
    static CardView AddToHand(int id)
    {
        Own.mana.baseValue = 5;
        var hand = Arena.Screen.AddCardToHand(Own.CreateCardAndAddToHand(new CardID(id, false))!)!;
        CardAnimation.RearrangeHand(true);
        return hand.Get<CardView>()!;
    }

    static IEnumerator RunSlowAction()
    {
        yield return Wait.Seconds(1.5f);
    }

    /// <summary>Returns the card on this device and the same card in the referee's copy.</summary>
    static RuntimeCard[] GetCopies(RuntimeCard card) =>
        [card, MasterServerManager.Instance!.gameState.GetPlayer(card.ownerPlayer!.photonID)!.GetZoneCard(
            GameZonesEnum.Board, card.instanceId)!];
}
