using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Battle.History;
using Korvu.Game.Screens.Battle.Previews;
using Korvu.Game.UI.Alerts;

namespace Korvu.Board.Tests;

/// <summary>Tests how players use their cards with one finger.</summary>
public sealed class PointerTests
{
    // Positions on the screen. The player taps the gong to end the turn.
    static readonly Vector2 Table = new(640, 330), BesideTable = new(560, 480),
        Power = new(274, 525), Gong = new(1165, 360);

    /// <summary>A fighter that needs a target when it is played, because it strengthens another fighter.</summary>
    const int SpringyStudent = 450;

    /// <summary>A weapon.</summary>
    const int SoleMate = 458;

    /// <summary>A fighter with attack 0.</summary>
    const int StrawDummy = 3;

    /// <summary>A spell that targets one of the player's own fighters.</summary>
    const int MugOfCourage = 15;

    /// <summary>A spell without a target.</summary>
    const int FirstHowl = 220;

    /// <summary>A spell that summons two fighters.</summary>
    const int ScarecrowShift = 317;

    /// <summary>A spell that targets an enemy fighter. Every test begins with this card in the player's hand.</summary>
    const int SpinKick = 435;

    static PlayerInfo Player => Arena.Player;

    static int Mana => Player.mana.effectiveValue;

    [Fact]
    public void A_held_card_stays_selected_while_the_finger_passes_other_cards_on_the_way_to_the_table()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        // If the card could be played, it would be dragged, and a dragged card stays selected in any case.
        Arena.Screen.ftueBlockPlayingHandCards = true;
        var card = (CardView)Player.HandCards[0];
        var from = Finger.PositionOf(card);
        finger.Press(from);
        finger.Wait(0.5f);
        finger.Move(from + new Vector2(600, -220), 0.6f);
        Assert.Same(card.Object, Arena.Screen.currentSelectedCard);
        finger.Release();
        finger.Wait(0.2f);
        Assert.True(Arena.Screen.inputEnabled);
    }

    [Fact]
    public void The_preview_of_a_dragged_card_closes_when_the_turn_ends()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        var card = Player.HandCards.OfType<CardView>().First(view => view.CardPlayable(true));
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

        // The player taps a card, and then attacks with a fighter. The tapped card must not be played.
        finger.Tap(Finger.PositionOf(Player.HandCards.OfType<CardView>().First(view => view.CardPlayable(true))));
        finger.Wait(0.2f);

        // Holding a fighter opens its preview, which closes when the player aims.
        var attacker = Player.BoardCards.OfType<BoardCreature>().First(view => view.CardPlayable(true));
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

        // The player orders two attacks of one fighter while another action is still shown. If the fighter dies in the
        // first attack, it must leave the board.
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
        for (var attack = 0; attack < 2; attack++)
        {
            finger.Press(Finger.PositionOf(attacker));
            finger.Move(Finger.PositionOf(target));
            finger.Wait(0.1f);
            finger.Release();
        }
        CaptureFrames(12, 0.3f);
        Assert.DoesNotContain(attacker, Player.BoardCards);
        Assert.False(attacker.Object.IsActive);
        Assert.Single(targetCopies.Select(copy => copy.life.effectiveValue).Distinct());

        // A spell that is released at once, before the player can aim it, returns to the hand.
        var (spell, manaBefore) =
            (Player.HandCards.OfType<CardView>().First(static view => view.card.cardId.id == SpinKick), Mana);
        finger.Press(Finger.PositionOf(spell));
        finger.Move(BesideTable, 1 / 60f);
        finger.Release();
        finger.Wait(0.5f);
        Assert.Null(Arena.Screen.currentTargetArrow);

        // A spell that is released without a target is not played.
        var cardCount = Player.HandCards.Count;
        finger.Drag(Finger.PositionOf(spell), BesideTable);
        finger.Wait(0.5f);
        Assert.Equal((manaBefore, cardCount), (Mana, Player.HandCards.Count));
        finger.Press(Finger.PositionOf(spell));
        finger.Move(Table);
        finger.Move(Finger.PositionOf(spell.GetTargets()[0]));
        CaptureFrames(1, 0.2f);
        finger.Release();
        CaptureFrames(3, 0.5f);
        Assert.Equal(manaBefore - spell.manaCost, Mana);
        finger.Wait(2);

        // Holding the hero's power shows its description until the player aims.
        var power = Player.korvPower;
        Player.korvPower = AbilityService.instance.CreateRuntimePower((int)KorvPower.QuickStudy);
        finger.Press(Power);
        finger.Wait(0.5f);
        Assert.NotEmpty(arena.World.FindAll<UI_RuntimePowerPreviewManager>());
        finger.Move(BesideTable);
        finger.Wait(0.5f);
        Assert.Empty(arena.World.FindAll<UI_RuntimePowerPreviewManager>());
        finger.Release();
        finger.Wait(0.5f);
        Player.korvPower = power;

        finger.Tap(Power);
        CaptureFrames(3, 0.3f);
        Assert.True(Mana < manaBefore - spell.manaCost);
        finger.Wait(2);

        // Holding a power that needs no target only shows its description. Dragging the power uses it.
        var powerHolder = Arena.Screen.playerPowerHolder!;
        powerHolder.ResetAttackCount();
        foreach (var copy in (ReadOnlySpan<GameState>)[MasterServerManager.Instance!.gameState,
            GameplayService.gameState])
            copy.GetPlayer(Player.photonID)!.hasUsedPower = false;
        Player.korvPower!.korvuPowerCost = 0;
        finger.Press(Power);
        finger.Wait(0.5f);
        Assert.NotEmpty(arena.World.FindAll<UI_RuntimePowerPreviewManager>());
        Assert.Equal(0, powerHolder.attacksTaken);
        finger.Move(BesideTable);
        finger.Release();
        finger.Wait(0.5f);
        Assert.Equal((true, 1), (Arena.Screen.inputEnabled, powerHolder.attacksTaken));
        Assert.Empty(arena.World.FindAll<UI_RuntimePowerPreviewManager>());
        finger.Wait(2);

        // The player drops a fighter that needs a target while an earlier action is still shown. The fighter waits
        // above the table, and no other card can be aimed.
        var student = AddToHand(SpringyStudent);
        finger.Wait(3);
        var awakeFighter = Player.BoardCards.OfType<BoardCreature>().First();
        awakeFighter.card!.RemoveKeyword(CardPassivesEnum.Sleep);
        var movingObject = ((BoardCreature)Arena.Opponent.BoardCards[0]).Object;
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

        // The player can target a fighter by pointing at its edge, close to the waiting fighter.
        var neighbour = Player.BoardCards.OfType<BoardCreature>()
            .MinBy(view => Vector3.Distance(view.Object.Position, student.Object.Position))!;
        finger.Move(Vector2.Lerp(Finger.PositionOf(neighbour), Finger.PositionOf(student), 0.47f));
        CaptureFrames(1, 0.1f);
        Assert.Same(neighbour, arrow.selectedCard);

        // The first tap on the gong does not end the turn, but returns the waiting fighter to the hand.
        finger.Tap(Gong);
        finger.Wait(2);
        Assert.Equal((null, true), (Arena.Screen.currentTargetArrow, Player.isActivePlayer));
        Assert.Contains(student, Player.HandCards);

        // Opening the menu ends the dragging of a card.
        Arena.Screen.currentSelectedCard = ((CardView)Player.HandCards[0]).Object;
        Arena.Screen.interactionHandler.SetCursorState(CursorState.DraggingCard);
        finger.Wait(0.1f);
        var hud = arena.World.Find<PNL_GameplayUI>()!;
        hud.UI_MenuButton();
        hud.UI_HideMenu();
        finger.Wait(0.5f);
        Assert.Equal((CursorState.Idle, null),
            (Arena.Screen.interactionHandler.cursorState, Arena.Screen.currentSelectedCard));
        finger.Tap(Gong);
        arena.AdvanceUntil(() => !Player.isActivePlayer);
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
    public void The_preview_of_a_held_card_stays_open_until_the_next_tap_which_does_nothing_else()
    {
        using var arena = new Arena();
        var (finger, film) = (new Finger(arena), arena.CreateFilmStrip(2));
        var card = AddToHand(FirstHowl);
        finger.Wait(3);
        var fighter = Player.BoardCards.OfType<BoardCreature>().First(static view => view.CardPlayable(true));
        Player.korvPower!.korvuPowerCost = 0;
        var stateBefore = GetState();
        foreach (var (heldPosition, tappedPosition) in new[]
        {
            (Finger.PositionOf(card), Table), (Finger.PositionOf(fighter), Finger.PositionOf(fighter)),
            (Power, Power), (Power, Gong),
        })
        {
            finger.Press(heldPosition);
            finger.Wait(0.5f);
            finger.Release();
            finger.Wait(0.5f);
            film.Capture(1, 0);
            Assert.True(Assert.Single(arena.World.FindAll<UI_RuntimePreviewManager>()).tapToCloseText.IsActive);
            finger.Tap(tappedPosition);
            finger.Wait(1);
            Assert.Empty(arena.World.FindAll<UI_RuntimePreviewManager>());
            Assert.Equal(stateBefore, GetState());
        }
        film.Save("reading", 640);

        // The end of the match closes the preview without a tap.
        finger.Press(Power);
        finger.Wait(0.5f);
        finger.Release();
        ((IBattleScreen)Arena.Screen).EndInput();
        finger.Wait(0.5f);
        Assert.Empty(arena.World.FindAll<UI_RuntimePreviewManager>());
        Assert.False(Arena.Screen.inputEnabled);

        // Everything that a tap could change.
        (int, int, int, bool, TargetingArrow?, bool) GetState() => (Mana, Player.HandCards.Count,
            Arena.Screen.playerPowerHolder.attacksTaken + fighter.attacksTaken, Player.isActivePlayer,
            Arena.Screen.currentTargetArrow.NullIfDestroyed(), Arena.Screen.inputEnabled);
    }

    [Fact]
    public void An_attack_can_be_chosen_with_clicks_that_last_one_frame()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        var attacker = Player.BoardCards.OfType<BoardCreature>().First(static view => view.CardPlayable(true));
        foreach (var clickedFighter in (ReadOnlySpan<BoardCreature>)[attacker,
            attacker.GetTargets().First(static view => view is not PlayerAvatar)])
        {
            finger.Press(Finger.PositionOf(clickedFighter));
            finger.Release();
            finger.Wait(0.2f);
        }
        arena.AdvanceUntil(() => attacker.attacksTaken == 1);
    }

    [Fact]
    public void A_delayed_attack_does_not_hit_a_fighter_that_has_received_Stealth_meanwhile()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        var attacker = Player.BoardCards.OfType<BoardCreature>().First(static view => view.CardPlayable(true));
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
        // A hit would remove Stealth.
        Assert.All(GetCopies(target.card!), static copy => Assert.True(copy.HasKeyword(CardPassivesEnum.Stealth)));
    }

    [Fact]
    public void A_click_in_a_slow_frame_does_not_count_as_holding()
    {
        using var arena = new Arena();
        var input = arena.World.Input;
        Player.korvPower = AbilityService.instance.CreateRuntimePower((int)KorvPower.QuickStudy);
        new Finger(arena).Move(Power);
        foreach (var (isDown, seconds) in new[] { (true, 0.4f), (true, 0.02f), (false, 0.02f) })
        {
            input.SetPointer(input.PointerPosition, isDown);
            arena.World.RunFrame(seconds);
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
        Player.korvPower = AbilityService.instance.CreateRuntimePower((int)KorvPower.QuickStudy);
        Player.korvPower.korvuPowerCost = 0;
        var attacker = Player.BoardCards.OfType<BoardCreature>().First(static view => view.CardPlayable(true));
        foreach (var position in (ReadOnlySpan<Vector2>)[Power, Finger.PositionOf(attacker)])
        {
            finger.Tap(position);
            finger.Tap(position);
            finger.Wait(0.5f);
            Assert.Single(arena.World.FindAll<TargetingArrow>());
            finger.Tap(BesideTable);
            finger.Wait(0.5f);
            Assert.Empty(arena.World.FindAll<TargetingArrow>());
        }
    }

    [Fact]
    public void A_card_dropped_beside_the_table_returns_to_the_hand()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        var weapon = AddToHand(SoleMate);
        finger.Wait(3);
        var handPosition = Finger.PositionOf(weapon);
        finger.Drag(handPosition, BesideTable);
        finger.Wait(3);
        Assert.Empty(Player.weapons.cards);
        Assert.InRange(Vector2.Distance(handPosition, Finger.PositionOf(weapon)), 0, 1);
        finger.Drag(handPosition, Table);
        finger.Wait(3);
        Assert.Equal(SoleMate, Assert.Single(Player.weapons.cards).cardId.id);
    }

    [Fact]
    public void A_spell_hits_the_target_on_which_it_is_dropped_even_after_a_fast_drag()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        foreach (var frames in new[] { 1, 2, 3, 12 })
        {
            DragQuickly(frames, (BoardCreature)Player.BoardCards[0]);
            arena.AdvanceUntil(static () => Player.HandCards.OfType<CardView>()
                .All(static card => card.card.cardId.id != MugOfCourage));
            Assert.Null(Arena.Screen.currentTargetArrow);
        }
        DragQuickly(1, (BoardCreature)Arena.Opponent.BoardCards[0]);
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
        ShortenRow(4);
        finger.Wait(2);
        foreach (var index in new[] { 0, 3, 6 })
        {
            var card = AddToHand(StrawDummy);
            finger.Wait(3);
            var row = GetRow();
            var middleX =
                (Finger.PositionOf(row[Math.Max(0, index - 1)]).X
                    + Finger.PositionOf(row[Math.Min(index, row.Count - 1)]).X) / 2;
            finger.Press(Finger.PositionOf(card));
            finger.Move(new(middleX + (index == 0 ? -60 : index == row.Count ? 60 : 0), Table.Y), 0.12f);
            finger.Release();
            finger.Wait(4);
            Assert.Equal(index, GetRow().FindIndex(fighter => fighter.card == card.card));
            Assert.Equal(GetRow().Select(static fighter => fighter.card),
                Player.board.cards.OrderBy(static boardCard => boardCard.boardIndex));
        }
    }

    [Fact]
    public void Fighters_make_space_for_others_that_a_spell_summons()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        ShortenRow(5);
        var spell = AddToHand(ScarecrowShift);
        finger.Wait(3);
        finger.Drag(Finger.PositionOf(spell), Table);
        arena.AdvanceUntil(static () => Player.BoardCards.Count == 7);
        finger.Wait(5);
        var positions = GetRow().ConvertAll(static fighter => fighter.Object.Position.X);
        var distances = positions.Zip(positions.Skip(1), static (left, right) => right - left).ToList();
        Assert.InRange(distances.Max() - distances.Min(), 0, 0.01f);
    }

    [Fact]
    public void A_card_that_cannot_act_says_why()
    {
        using var arena = new Arena();
        var finger = new Finger(arena);
        var fighters = Player.BoardCards.OfType<BoardCreature>()
            .Where(static view => view.AttackStat!.effectiveValue > 0).ToList();
        var eagerFighter = fighters.Find(static view => view.card!.HasKeyword(CardPassivesEnum.Eager))!;
        Assert.Equal(LocIDs.Gameplay_MustRest,
            TryToAttackHero(fighters.Find(static view => view.card!.HasKeyword(CardPassivesEnum.Sleep))!));
        Assert.Equal(LocIDs.Gameplay_GuardianFirst, TryToAttackHero(eagerFighter));
        foreach (var enemy in Arena.Opponent.board.cards)
            enemy.RemoveKeyword(CardPassivesEnum.Guardian);
        Assert.Equal(LocIDs.Gameplay_EagerSpares, TryToAttackHero(eagerFighter));
        Assert.Equal(0, eagerFighter.attacksTaken);
        Assert.Equal(LocIDs.Gameplay_NoAttack,
            TryToAttackHero(Player.BoardCards.OfType<BoardCreature>()
                .First(static view => view.AttackStat!.effectiveValue == 0)));
        Assert.Equal(LocIDs.Gameplay_NoAttack, TryToAttackHero((PlayerAvatar)Player.avatar!));
        Assert.Equal(LocIDs.Gameplay_MatFull, (int)AddToHand(StrawDummy).RefusalText);
        (Player.korvPower, Player.life.baseValue) =
            (AbilityService.instance.CreateRuntimePower((int)KorvPower.LickingWounds), Player.life.maxValue);
        Assert.True(Arena.Screen.playerPowerHolder.CardPlayable(true));
        Player.mana.baseValue = 0;
        finger.Tap(Power);
        Assert.Equal(LocIDs.Gameplay_TooDear, ReadAlert());

        int TryToAttackHero(BoardCreature attacker)
        {
            finger.Drag(Finger.PositionOf(attacker), Finger.PositionOf((PlayerAvatar)Arena.Opponent.avatar!));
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

    /// <summary>Gives the player a card and enough mana to play it.</summary>
    static CardView AddToHand(int id)
    {
        Player.mana.baseValue = 5;
        var handCard = Arena.Screen.AddCardToHand(Player.CreateCardAndAddToHand(new CardID(id, false))!)!;
        CardAnimation.RearrangeHand(true);
        return handCard.Get<CardView>()!;
    }

    /// <summary>Returns the player's fighters from left to right.</summary>
    static List<BoardCreature> GetRow() =>
        [.. Player.BoardCards.OfType<BoardCreature>().OrderBy(static fighter => fighter.Object.Position.X)];

    /// <summary>Removes the player's last fighters, so that there is space for others.</summary>
    static void ShortenRow(int remainingCount)
    {
        foreach (var fighter in GetRow().Skip(remainingCount))
        {
            Player.board.RemoveCard(fighter.card!);
            Player.BoardCards.Remove(fighter);
            fighter.Object.Destroy();
        }
        CardAnimation.RearrageBoard(null, true, true, null, 0, true);
    }

    static IEnumerator RunSlowAction()
    {
        yield return Wait.Seconds(1.5f);
    }

    /// <summary>Returns the card on this device and the same card in the referee's copy of the match.</summary>
    static RuntimeCard[] GetCopies(RuntimeCard card) =>
        [card, MasterServerManager.Instance!.gameState.GetPlayer(card.ownerPlayer!.photonID)!.GetZoneCard(
            GameZonesEnum.Board, card.instanceId)!];
}
