using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Game.Cards.Faces;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Battle.History;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Board.Tests;

/// <summary>Tests what players can only do with a mouse or a keyboard during a match.</summary>
public sealed class MouseTests : IDisposable
{
    const int TrainingStickId = 5;

    static readonly Vector2 BesideTable = new(560, 480);

    readonly Arena arena = new();
    readonly Finger pointer;
    readonly PNL_GameplayUI hud;

    public MouseTests() => (pointer, hud) = (new Finger(arena), arena.World.Find<PNL_GameplayUI>()!);

    public void Dispose() => arena.Dispose();

    [Fact]
    public void An_object_under_the_pointer_shows_its_description_until_the_pointer_leaves_or_presses()
    {
        var (ownBlock, opponentBlock) = (hud.GetCurrentPlayerBlock(), hud.GetOpponentPlayerBlock());
        var film = arena.CreateFilmStrip(2);
        foreach (var (position, name) in new[]
        {
            (CenterOf(ownBlock.power), GetPowerName(Arena.Player)),
            (CenterOf(opponentBlock.power), GetPowerName(Arena.Opponent)),
            (CenterOf(ownBlock.weapon), GiveWeaponAndGetName(Arena.Player, TrainingStickId)),
            (CenterOf(opponentBlock.weapon), GiveWeaponAndGetName(Arena.Opponent, EquiptOrBuffWeapon.DefaultWeapon)),
            (Finger.PositionOf((BoardCreature)Arena.Player.BoardCards[1]), GetFighterName(Arena.Player)),
            (Finger.PositionOf((BoardCreature)Arena.Opponent.BoardCards[1]), GetFighterName(Arena.Opponent)),
        })
        {
            pointer.Move(position);
            pointer.Wait(1);
            film.Capture(1, 0);
            Assert.True(IsDescriptionShown(name), name);
            pointer.Move(BesideTable);
            Assert.False(IsDescriptionShown(name), name);
        }
        film.Save("resting", 960);

        pointer.Move(CenterOf(opponentBlock.power));
        pointer.Wait(1);
        pointer.Press(CenterOf(opponentBlock.power));
        Assert.False(IsDescriptionShown(GetPowerName(Arena.Opponent)));
    }

    [Fact]
    public void The_summary_of_a_missed_turn_closes_the_card_preview_until_the_pointer_moves()
    {
        var summary = arena.World.FindAll<MissedTurnsRow>(includeInactive: true).Single().Object;
        var cardPosition = Finger.PositionOf((CardView)Arena.Player.HandCards[2]);
        pointer.Move(cardPosition);
        pointer.Wait(0.5f);
        Assert.NotNull(Arena.Screen.EnlargedCard);
        GameplayService.Instance!.gameplayController!.StopTurn(Arena.Player);
        arena.AdvanceUntil(() => !summary.IsActive);
        arena.AdvanceUntil(() => summary.IsActive);
        pointer.Wait(3);
        Assert.Null(Arena.Screen.EnlargedCard);
        pointer.Move(cardPosition + new Vector2(0, 4));
        pointer.Wait(0.3f);
        Assert.NotNull(Arena.Screen.EnlargedCard);

        // Pointing at a portrait in the summary enlarges its card.
        pointer.Move(new(40, 480));
        pointer.Wait(0.5f);
        Assert.Empty(summary.GetAllInChildren<CardRenderUI>());
        var portrait = summary.GetAllInChildren<HistoryPortrait>().First(static portrait => portrait.HasCard);
        pointer.Move(CenterOf(RectTransform.Of(portrait.Object)));
        // The hand may be full. Then the game first shows the drawn cards that are lost, and the preview waits for
        // that.
        arena.AdvanceUntil(() => summary.GetAllInChildren<CardRenderUI>().Any());
        var preview = Assert.Single(summary.GetAllInChildren<CardRenderUI>());
        arena.WaitInRealTime(() => preview.CardRendered);
        arena.Save("coming back");
    }

    [Theory]
    [InlineData(16)]
    [InlineData(80)]
    [InlineData(210)]
    [InlineData(297)]
    public void The_text_of_an_enlarged_card_is_always_large_enough_to_read(int cardId)
    {
        Arena.Player.HandCards.RemoveAt(0);
        var handCard = Arena.Screen.AddCardToHand(Arena.Player.CreateCardAndAddToHand(new CardID(cardId, false))!)!;
        CardAnimation.RearrangeHand(true);
        pointer.Wait(3);
        pointer.Move(Finger.PositionOf(handCard));
        pointer.Wait(0.5f);
        var enlargedCard = Arena.Screen.EnlargedCard!;
        Assert.Equal(cardId, enlargedCard.card.cardId.id);
        var cardArea = enlargedCard.sortingGroup.RectTransform;
        var widthInPixels = cardArea.LocalToScreen(cardArea.Rect.Max).X - cardArea.LocalToScreen(cardArea.Rect.Min).X;
        var textSize = HandFace.GetSmallestTextSize(CardRenderer.CreateCardFace(enlargedCard.card.cardId));
        Assert.InRange(widthInPixels / cardArea.Rect.Width * textSize, 18, 19);
    }

    [Fact]
    public void The_summary_explains_entries_without_a_card_and_shows_who_summoned_a_fighter()
    {
        CardID leader = new(46, false), puppy = new(2, false), spinKick = new(435, false), duck = new(4, false);
        var (ownId, opponentId) = (Arena.Player.photonID, Arena.Opponent.photonID);
        var summary = arena.World.FindAll<MissedTurnsRow>(includeInactive: true).Single();
        summary.Refresh(GameplayService.gameState,
        [
            new(opponentId, false,
            [
                new(ActionType.PlayHandCard, spinKick, NoCard, false)
                {
                    outcomes =
                    {
                        new(new(ownId, puppy, 5), life: -2)
                        {
                            IsPurified = true, LostKeywords = [CardPassivesEnum.Block],
                        },
                    },
                },
                new(ActionType.AttackBoardCreature, NoCard, NoCard, true)
                {
                    outcomes = { new(new(ownId, NoCard), life: -1) },
                },
                new(ActionType.AttackBoardCreature, leader, duck, false)
                {
                    outcomes =
                    {
                        new(new(opponentId, leader, 1), life: -1, cardChange: CardChange.Removed),
                        new(new(ownId, duck, 2), life: -1),
                        new(new(opponentId, puppy, 3), cardChange: CardChange.Added),
                    },
                },
            ]),
            new(ownId, true,
            [
                new(ActionType.Reaction, NoCard, NoCard, false)
                {
                    outcomes = { new(new(opponentId, puppy, 4)) { LostKeywords = [CardPassivesEnum.Stun] } },
                },
            ]),
        ]);
        pointer.Move(BesideTable);
        pointer.Wait(1);
        var portraits = summary.Object.GetAllInChildren<HistoryPortrait>()
            .OrderBy(static portrait => portrait.Area.AnchoredPosition.X).ToList();
        Assert.Equal([spinKick, puppy, NoCard, NoCard, leader, duck, leader, puppy, puppy],
            portraits.Select(static portrait => portrait.Card));

        // The text beside an enlarged card says how the card has changed.
        var film = arena.CreateFilmStrip(1);
        pointer.Move(CenterOf(portraits[1].Area));
        arena.WaitInRealTime(() => summary.Object.GetAllInChildren<CardRenderUI>()
            .Any(static card => card.CardRendered));
        pointer.Wait(1);
        film.Capture(1, 0);
        Assert.Contains(arena.World.FindAll<TextMesh>(),
            static mesh => mesh.Text.Contains(KorvuStringGenerator.GetEffectDesc((int)AbilityEffect.Purify)));

        pointer.Move(CenterOf(portraits[3].Area));
        pointer.Wait(1);
        film.Capture(1, 0);
        Assert.Contains(arena.World.FindAll<TextMesh>(),
            static mesh => mesh.Text == $"<b>{KorvuStringGenerator.GetLocID(LocIDs.Outcome_Stamina)}</b>: -1");

        pointer.Move(CenterOf(portraits[2].Area));
        pointer.Wait(1);
        film.Capture(1, 0);
        Assert.True(IsDescriptionShown(GetPowerName(Arena.Opponent)));
        pointer.Move(CenterOf(summary.Object.GetAllInChildren<Tooltip>()
            .Single(static tip => tip.Get<Image>() is { IsRaycastTarget: true }).Area));
        pointer.Wait(1);
        film.Capture(1, 0).Save("strip", 1280);
        Assert.Contains(arena.World.FindAll<TextMesh>(),
            static mesh => mesh.Text == KorvuStringGenerator.GetLocID(LocIDs.Battle_ByItself));
    }

    [Fact]
    public void Escape_cancels_the_current_action_before_it_opens_the_menu()
    {
        var history = arena.World.FindAll<UI_TurnHistoryManager>(includeInactive: true).Single().Object;
        hud.UI_TurnHistoryButton();
        history.Get<UI_TurnHistoryManager>()!.CardPressed(Arena.Player.HandCards[1].card.cardId);
        pointer.Wait(0.2f);
        Assert.True(hud.IsTableCovered);
        PressEscape();
        Assert.Equal((false, true, true), (hud.IsTableCovered, Arena.Screen.inputEnabled, history.IsActive));

        pointer.Tap(Finger.PositionOf(Arena.Player.BoardCards.OfType<BoardCreature>()
            .First(static view => view.CardPlayable(true))));
        pointer.Wait(0.5f);
        Assert.NotNull(Arena.Screen.currentTargetArrow);
        PressEscape();
        Assert.Equal((null, false, true),
            (Arena.Screen.currentTargetArrow, Arena.Screen.boardTargeting, history.IsActive));

        PressEscape();
        Assert.Equal((false, false), (hud.IsTableCovered, history.IsActive));
        PressEscape();
        Assert.True(hud.IsTableCovered);
    }

    void PressEscape()
    {
        arena.World.Input.SetKey(Key.Escape, true);
        pointer.Wait(0.05f);
        arena.World.Input.SetKey(Key.Escape, false);
        pointer.Wait(0.5f);
    }

    bool IsDescriptionShown(string name) =>
        arena.World.FindAll<TextMesh>().Any(mesh => mesh.Text.StartsWith($"<b>{name}</b>"));

    Vector2 CenterOf(RectTransform area)
    {
        var center = area.LocalToScreen(area.Rect.Center);
        return center with { Y = arena.World.Screen.Height - center.Y };
    }

    static string GetFighterName(PlayerInfo player) =>
        KorvuStringGenerator.GetCardName(((BoardCreature)player.BoardCards[1]).card!.cardId.id);

    static string GetPowerName(PlayerInfo player) => KorvuStringGenerator.GetPowerName(player.korvPower!.korvuPowerID);

    /// <summary>Adds a weapon to this device's copy of the match, and returns its name.</summary>
    static string GiveWeaponAndGetName(PlayerInfo player, int cardId)
    {
        var weapon = player.CreateRuntimeCard(new CardID(cardId, false))!;
        player.weapons.AddCard(weapon);
        return KorvuStringGenerator.GetCardName(cardId);
    }
}
