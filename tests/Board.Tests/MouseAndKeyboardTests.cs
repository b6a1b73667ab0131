/*
 * Plays a TestMatch with a simulated pointer and the Escape key and checks what the battle screen
 * shows in response. Every test begins with StartMatch, which fills the shared fields, and Dispose
 * ends the match. Waiting lets the screen react before the assertions look at it. Descriptions are
 * recognised by searching the text meshes of the world, so the helpers return names in the same
 * form in which the screen writes them.
 */
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Game.Cards.Faces;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Battle.History;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Board.Tests;

public sealed class MouseAndKeyboardTests : IDisposable
{
    const int TrainingStickCardId = 5;

    /// <summary>
    /// The pointer is parked here when no description is expected.
    /// </summary>
    static readonly Vector2 PositionBesideTable = new(560, 480);

    /// <summary>
    /// These are null until StartMatch has run. xUnit creates a new instance of the class for each
    /// test, so tests do not share a match.
    /// </summary>
    TestMatch match = null!;
    TestPointer pointer = null!;
    PNL_GameplayUI hud = null!;

    void StartMatch()
    {
        // The match has to exist first, since the pointer and the search for the hud both need it.
        match = new TestMatch();
        (pointer, hud) = (new TestPointer(match), match.World.Find<PNL_GameplayUI>()!);
    }

    /// <summary>
    /// Called by xUnit after each test, and relies on StartMatch having been called.
    /// </summary>
    public void Dispose() => match.Dispose();

    [Fact]
    public void An_object_under_the_pointer_shows_its_description_until_the_pointer_leaves_or_presses()
    {
        StartMatch();
        var (ownBlock, opponentBlock) = (hud.GetCurrentPlayerBlock(), hud.GetOpponentPlayerBlock());
        var film = match.CreateFilmStrip(columnCount: 2);
        // The array is complete before the loop starts, so both weapons have already been handed
        // out when the pointer first moves.
        foreach (var (position, name) in new[]
        {
            (CenterOf(ownBlock.power), GetPowerName(TestMatch.Player)),
            (CenterOf(opponentBlock.power), GetPowerName(TestMatch.Opponent)),
            (CenterOf(ownBlock.weapon), GiveWeaponAndGetName(TestMatch.Player, TrainingStickCardId)),
            (CenterOf(opponentBlock.weapon),
                GiveWeaponAndGetName(TestMatch.Opponent, EquiptOrBuffWeapon.BarePawsCardId)),
            (TestPointer.ScreenPositionOf((BoardCreature)TestMatch.Player.BoardCards[1]),
                GetSecondFighterName(TestMatch.Player)),
            (TestPointer.ScreenPositionOf((BoardCreature)TestMatch.Opponent.BoardCards[1]),
                GetSecondFighterName(TestMatch.Opponent)),
        })
        {
            pointer.Move(position);
            pointer.Wait(1);
            film.Capture(count: 1, intervalSeconds: 0);
            Assert.True(IsDescriptionShown(name), name);
            // The description must be gone as soon as this move is done, without further waiting.
            pointer.Move(PositionBesideTable);
            Assert.False(IsDescriptionShown(name), name);
        }
        film.Save("resting", frameWidth: 960);

        pointer.Move(CenterOf(opponentBlock.power));
        pointer.Wait(1);
        // Pressing at the spot where the pointer already rests shows that the press hides the
        // description, not a movement away from it.
        pointer.Press(CenterOf(opponentBlock.power));
        Assert.False(IsDescriptionShown(GetPowerName(TestMatch.Opponent)));
    }

    [Fact]
    public void The_summary_at_the_start_of_a_turn_hides_the_enlarged_card_until_the_pointer_moves()
    {
        StartMatch();
        var cardPosition = TestPointer.ScreenPositionOf((CardView)TestMatch.Player.HandCards[2]);
        pointer.Move(cardPosition);
        pointer.Wait(0.5f);
        // Without this check, the card missing later would prove nothing.
        Assert.NotNull(TestMatch.Screen.EnlargedCard);
        EndTurnAndWaitForSummary();
        Assert.Null(TestMatch.Screen.EnlargedCard);
        // The pointer has stayed over the card the whole time, so a small shift of four pixels is
        // enough to enlarge it again.
        pointer.Move(cardPosition + new Vector2(0, 4));
        pointer.Wait(0.3f);
        Assert.NotNull(TestMatch.Screen.EnlargedCard);
    }

    [Fact]
    public void A_card_in_the_summary_at_the_start_of_a_turn_is_enlarged_under_the_pointer()
    {
        StartMatch();
        var summary = EndTurnAndWaitForSummary();
        pointer.Move(new(40, 480));
        pointer.Wait(0.5f);
        // No card may be enlarged while the pointer is elsewhere, so the one found below must come
        // from pointing at the portrait.
        Assert.Empty(summary.GetAllInChildren<CardRenderUI>());
        // Portraits without a card are passed over, as there is nothing to enlarge for them.
        var portrait = summary.GetAllInChildren<HistoryPortrait>().First(static portrait => portrait.HasCard);
        pointer.Move(CenterOf(RectTransform.Of(portrait.Object)));
        match.AdvanceUntil(() => summary.GetAllInChildren<CardRenderUI>().Any());
        var enlargedCard = Assert.Single(summary.GetAllInChildren<CardRenderUI>());
        // The enlarged card appears in the time of the match, but its picture is awaited in real
        // time. Saving earlier could show it unfinished.
        match.WaitInRealTime(() => enlargedCard.CardRendered);
        match.Save("coming back");
    }

    [Theory]
    [InlineData(16)]
    [InlineData(80)]
    [InlineData(210)]
    [InlineData(297)]
    public void The_smallest_text_of_every_enlarged_card_has_the_same_readable_size(int cardId)
    {
        StartMatch();
        TestMatch.Player.HandCards.RemoveAt(0);
        var card = TestMatch.Player.CreateCardAndAddToHand(new CardID(cardId, _isGold: false))!;
        // Creating the card puts it into the player's hand; this call adds the view that the
        // pointer can find.
        var handCard = TestMatch.Screen.AddCardToHand(card)!;
        CardAnimation.RearrangeHand(isBottom: true);
        // Lets the hand come to rest, because the position is read just once, when the pointer
        // moves there.
        pointer.Wait(3);
        pointer.Move(TestPointer.ScreenPositionOf(handCard));
        pointer.Wait(0.5f);
        var enlargedCard = TestMatch.Screen.EnlargedCard!;
        // Confirms that the pointer has hit the new card and not one of its neighbours.
        Assert.Equal(cardId, enlargedCard.card.cardId.id);
        var cardArea = enlargedCard.sortingGroup.RectTransform;
        var widthInPixels = cardArea.LocalToScreen(cardArea.Rect.Max).X - cardArea.LocalToScreen(cardArea.Rect.Min).X;
        var smallestTextSize =
            DetailedFace.GetSizeOfSmallestText(CardRenderer.CreateCardFace(enlargedCard.card.cardId));
        // Width in pixels divided by width in the card's own units gives the scale, which turns
        // the text size into pixels. For example, 450 pixels over 300 units turn a size of 12 into
        // 18.
        Assert.InRange(widthInPixels / cardArea.Rect.Width * smallestTextSize, 18, 19);
    }

    [Fact]
    public void The_summary_at_the_start_of_a_turn_explains_each_entry_under_the_pointer()
    {
        StartMatch();
        CardID leader = new(46, _isGold: false), puppy = new(2, _isGold: false),
            spinKick = new(435, _isGold: false), duck = new(4, _isGold: false);
        var (ownId, opponentId) = (TestMatch.Player.photonID, TestMatch.Opponent.photonID);
        var summary = match.World.FindAll<RecentTurnsRow>(includeInactive: true).Single();
        // The turns are made up so that they contain a card, a power, an attack and an entry
        // without a cause, followed by different kinds of outcomes.
        summary.Refresh(GameplayService.gameState,
        [
            new(opponentId, isPlayerTurn: false,
            [
                new(ActionType.PlayHandCard, spinKick, NoCard, korvPowerUsed: false)
                {
                    outcomes =
                    {
                        new(new(ownId, puppy, instanceID: 5), life: -2)
                        {
                            HasLostAllAbilities = true, LostKeywords = [CardPassivesEnum.Block],
                        },
                    },
                },
                new(ActionType.AttackBoardCreature, NoCard, NoCard, korvPowerUsed: true)
                {
                    outcomes = { new(new(ownId, NoCard), life: -1) },
                },
                new(ActionType.AttackBoardCreature, leader, duck, korvPowerUsed: false)
                {
                    outcomes =
                    {
                        new(new(opponentId, leader, instanceID: 1), life: -1, addOrRemove: AddOrRemove.Removed),
                        new(new(ownId, duck, instanceID: 2), life: -1),
                        new(new(opponentId, puppy, instanceID: 3), addOrRemove: AddOrRemove.Added),
                    },
                },
            ]),
            new(ownId, isPlayerTurn: true,
            [
                new(ActionType.Reaction, NoCard, NoCard, korvPowerUsed: false)
                {
                    outcomes =
                    {
                        new(new(opponentId, puppy, instanceID: 4)) { LostKeywords = [CardPassivesEnum.Stun] },
                    },
                },
            ]),
        ]);
        pointer.Move(PositionBesideTable);
        pointer.Wait(1);
        // Sorted by X because the order of the children need not be the order on the screen.
        var portraits = summary.Object.GetAllInChildren<HistoryPortrait>()
            .OrderBy(static portrait => portrait.Area.AnchoredPosition.X).ToList();
        // An entry shows its cause and then one portrait for each outcome, which makes 2 + 2 + 4 +
        // 1 = 9. In the attack, the attacked duck comes before the lost leader. The last entry has
        // no card or power as its cause, so it adds just the puppy.
        Assert.Equal([spinKick, puppy, NoCard, NoCard, leader, duck, leader, puppy, puppy],
            portraits.Select(static portrait => portrait.Card));

        var film = match.CreateFilmStrip(columnCount: 1);
        // Portrait 1 is the puppy hit by the kick. Its outcome has HasLostAllAbilities set, which
        // must be explained with the text of Purify.
        pointer.Move(CenterOf(portraits[1].Area));
        match.WaitInRealTime(() => summary.Object.GetAllInChildren<CardRenderUI>()
            .Any(static card => card.CardRendered));
        pointer.Wait(1);
        film.Capture(count: 1, intervalSeconds: 0);
        Assert.Contains(match.World.FindAll<TextMesh>(),
            static mesh => mesh.Text.Contains(KorvuStringGenerator.GetEffectDesc((int)AbilityEffect.Purify)));

        // Portrait 3 is the player's own hero, who lost one Life to the power.
        pointer.Move(CenterOf(portraits[3].Area));
        pointer.Wait(1);
        film.Capture(count: 1, intervalSeconds: 0);
        Assert.Contains(match.World.FindAll<TextMesh>(),
            static mesh => mesh.Text == $"<b>{KorvuStringGenerator.GetLocID(LocIDs.Outcome_Stamina)}</b>: -1");

        // Portrait 2 is the opponent's power. It has NoCard like the hero beside it, but must show
        // the description of the power.
        pointer.Move(CenterOf(portraits[2].Area));
        pointer.Wait(1);
        film.Capture(count: 1, intervalSeconds: 0);
        Assert.True(IsDescriptionShown(GetPowerName(TestMatch.Opponent)));

        // Nobody caused the last entry, as the tooltip of its icon explains.
        pointer.Move(CenterOf(summary.Object.GetAllInChildren<Tooltip>()
            .Single(static tooltip => tooltip.TextId == LocIDs.Battle_ByItself).Area));
        pointer.Wait(1);
        film.Capture(count: 1, intervalSeconds: 0).Save("strip", frameWidth: 1280);
        Assert.Contains(match.World.FindAll<TextMesh>(),
            static mesh => mesh.Text == KorvuStringGenerator.GetLocID(LocIDs.Battle_ByItself));
    }

    [Fact]
    public void Escape_closes_a_card_then_cancels_an_attack_then_closes_the_history_then_opens_the_menu()
    {
        StartMatch();
        var history = match.World.FindAll<UI_TurnHistoryManager>(includeInactive: true).Single().Object;
        hud.UI_TurnHistoryButton();
        // Opens the card on top of the history, so that there are two layers for Escape to close
        // one after the other.
        history.Get<UI_TurnHistoryManager>()!.CardPressed(TestMatch.Player.HandCards[1].card.cardId);
        pointer.Wait(0.2f);
        Assert.True(hud.IsTableCovered);
        PressEscape();
        // The history is still open, but does not count as covering the table.
        Assert.Equal((false, true, true), (hud.IsTableCovered, TestMatch.Screen.inputEnabled, history.IsActive));

        // Tapping a fighter that can act now starts its attack. First throws if there is none.
        pointer.Tap(TestPointer.ScreenPositionOf(TestMatch.Player.BoardCards.OfType<BoardCreature>()
            .First(static view => view.CardPlayable(checkEndTurnAction: true))));
        pointer.Wait(0.5f);
        Assert.NotNull(TestMatch.Screen.currentTargetArrow);
        PressEscape();
        // This Escape ends the aiming alone; the history underneath has to stay open.
        Assert.Equal((null, false, true),
            (TestMatch.Screen.currentTargetArrow, TestMatch.Screen.boardTargeting, history.IsActive));

        // Closing the history must not open the menu in the same step. The next press, with
        // nothing left to close, does that and covers the table.
        PressEscape();
        Assert.Equal((false, false), (hud.IsTableCovered, history.IsActive));
        PressEscape();
        Assert.True(hud.IsTableCovered);
    }

    SceneObject EndTurnAndWaitForSummary()
    {
        var summary = match.World.FindAll<RecentTurnsRow>(includeInactive: true).Single().Object;
        GameplayService.Instance!.gameplayController!.StopTurn(TestMatch.Player);
        // Waits for the summary to be hidden first. If one were still showing, the second wait
        // would end at once, before the opponent had played.
        match.AdvanceUntil(() => !summary.IsActive);
        match.AdvanceUntil(() => summary.IsActive);
        // Gives the row time to settle before a caller reads positions from it.
        pointer.Wait(3);
        return summary;
    }

    void PressEscape()
    {
        // The key is held for a few frames, so that the world is stepped while it is down, and the
        // longer wait afterwards lets the screen react.
        match.World.Input.SetKey(Key.Escape, isHeld: true);
        pointer.Wait(0.05f);
        match.World.Input.SetKey(Key.Escape, isHeld: false);
        pointer.Wait(0.5f);
    }

    /// <summary>
    /// The name has to stand in bold at the start of a text; whatever follows it is ignored.
    /// </summary>
    bool IsDescriptionShown(string name) =>
        match.World.FindAll<TextMesh>().Any(mesh => mesh.Text.StartsWith($"<b>{name}</b>"));

    Vector2 CenterOf(RectTransform area)
    {
        var center = area.LocalToScreen(area.Rect.Center);
        // Screen positions count Y from the bottom and the pointer from the top, so 300 on a
        // height of 800 becomes 500.
        return center with { Y = match.World.Screen.Height - center.Y };
    }

    /// <summary>
    /// Uses index 1, the same fighter that the pointer is moved to.
    /// </summary>
    static string GetSecondFighterName(PlayerInfo player) =>
        KorvuStringGenerator.GetCardName(((BoardCreature)player.BoardCards[1]).card!.cardId.id);

    static string GetPowerName(PlayerInfo player) => KorvuStringGenerator.GetPowerName(player.korvPower!.korvuPowerID);

    /// <summary>
    /// Changes the match as well as returning a name: the player holds the weapon afterwards, so
    /// its slot has something to describe.
    /// </summary>
    static string GiveWeaponAndGetName(PlayerInfo player, int cardId)
    {
        var weapon = player.CreateRuntimeCard(new CardID(cardId, _isGold: false))!;
        player.weapons.AddCard(weapon);
        return KorvuStringGenerator.GetCardName(cardId);
    }
}
