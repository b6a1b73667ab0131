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
    const int TrainingStick = 5;

    static readonly Vector2 BesideTable = new(560, 480);

    readonly Arena arena = new();
    readonly Finger pointer;
    readonly PNL_GameplayUI hud;

    public MouseTests() => (pointer, hud) = (new Finger(arena), arena.World.Find<PNL_GameplayUI>()!);

    public void Dispose() => arena.Dispose();

    [Fact]
    public void An_object_under_the_pointer_shows_its_description_until_the_pointer_leaves_or_presses()
    {
        var (own, enemy) = (hud.GetCurrentPlayerBlock(), hud.GetOpponentPlayerBlock());
        var film = arena.CreateFilmStrip(2);
        foreach (var (place, name) in new[]
        {
            (CenterOf(own.power), GetPowerName(Arena.Own)), (CenterOf(enemy.power), GetPowerName(Arena.Enemy)),
            (CenterOf(own.weapon), GiveWeapon(Arena.Own, TrainingStick)),
            (CenterOf(enemy.weapon), GiveWeapon(Arena.Enemy, EquiptOrBuffWeapon.DefaultWeapon)),
            (Finger.PositionOf((BoardCreature)Arena.Own.BoardCards[1]), GetFighterName(Arena.Own)),
            (Finger.PositionOf((BoardCreature)Arena.Enemy.BoardCards[1]), GetFighterName(Arena.Enemy)),
        })
        {
            pointer.Move(place);
            pointer.Wait(1);
            film.Capture(1, 0);
            Assert.True(IsDescriptionShown(name), name);
            pointer.Move(BesideTable);
            Assert.False(IsDescriptionShown(name), name);
        }
        film.Save("resting", 960);

        pointer.Move(CenterOf(enemy.power));
        pointer.Wait(1);
        pointer.Press(CenterOf(enemy.power));
        Assert.False(IsDescriptionShown(GetPowerName(Arena.Enemy)));
    }

    [Fact]
    public void The_summary_of_a_missed_turn_closes_the_card_preview_under_the_pointer()
    {
        var strip = arena.World.FindAll<MissedTurn>(includeInactive: true).Single().Object;
        var card = Finger.PositionOf((CardView)Arena.Own.HandCards[2]);
        pointer.Move(card);
        pointer.Wait(0.5f);
        Assert.NotNull(Arena.Screen.EnlargedCard);
        GameplayService.Instance!.gameplayController!.StopTurn(Arena.Own);
        arena.AdvanceUntil(() => !strip.IsActive);
        arena.AdvanceUntil(() => strip.IsActive);
        pointer.Wait(3);
        Assert.Null(Arena.Screen.EnlargedCard);
        pointer.Move(card + new Vector2(0, 4));
        pointer.Wait(0.3f);
        Assert.NotNull(Arena.Screen.EnlargedCard);

        // The portraits in the summary enlarge their cards in the same way as the hand does.
        pointer.Move(new(40, 480));
        pointer.Wait(0.5f);
        Assert.Empty(strip.AllInChildren<CardRenderUI>());
        var face = strip.AllInChildren<HistoryPortrait>().First(static face => face.HasCard);
        pointer.Move(CenterOf(RectTransform.Of(face.Object)));
        // Cards that do not fit into the hand are shown first.
        arena.AdvanceUntil(() => strip.AllInChildren<CardRenderUI>().Any());
        var read = Assert.Single(strip.AllInChildren<CardRenderUI>());
        arena.WaitUntil(() => read.CardRendered);
        arena.Save("coming back");
    }

    [Theory]
    [InlineData(16)]
    [InlineData(80)]
    [InlineData(210)]
    [InlineData(297)]
    public void The_text_of_an_enlarged_card_is_always_large_enough_to_read(int id)
    {
        Arena.Own.HandCards.RemoveAt(0);
        var hand = Arena.Screen.AddCardToHand(Arena.Own.CreateCardAndAddToHand(new CardID(id, false))!)!;
        CardAnimation.RearrangeHand(true);
        pointer.Wait(3);
        pointer.Move(Finger.PositionOf(hand));
        pointer.Wait(0.5f);
        var card = Arena.Screen.EnlargedCard!;
        Assert.Equal(id, card.card.cardId.id);
        var (sheet, text) =
            (card.sortingGroup.RectTransform, HandFace.GetSmallestTextSize(CardRenderer.CreateCardFace(card.card.cardId)));
        var pixels = sheet.ToScreen(sheet.Rect.Max).X - sheet.ToScreen(sheet.Rect.Min).X;
        Assert.InRange(pixels / sheet.Rect.Width * text, 18, 19);
    }

    [Fact]
    public void The_summary_explains_entries_without_a_card_and_shows_who_summoned_a_fighter()
    {
        CardID leader = new(46, false), puppy = new(2, false), spinKick = new(435, false), duck = new(4, false);
        var (own, other) = (Arena.Own.photonID, Arena.Enemy.photonID);
        var strip = arena.World.FindAll<MissedTurn>(includeInactive: true).Single();
        strip.Refresh(GameplayService.gameState,
        [
            new(other, false,
            [
                new(ActionType.PlayHandCard, spinKick, NoCard, false)
                {
                    outcomes =
                    {
                        new(new(own, puppy, 5), life: -2)
                        {
                            IsPurified = true, LostKeywords = [CardPassivesEnum.Block],
                        },
                    },
                },
                new(ActionType.AttackBoardCreature, NoCard, NoCard, true)
                {
                    outcomes = { new(new(own, NoCard), life: -1) },
                },
                new(ActionType.AttackBoardCreature, leader, duck, false)
                {
                    outcomes =
                    {
                        new(new(other, leader, 1), life: -1, cardChange: CardChange.Removed),
                        new(new(own, duck, 2), life: -1),
                        new(new(other, puppy, 3), cardChange: CardChange.Added),
                    },
                },
            ]),
            new(own, true,
            [
                new(ActionType.Reaction, NoCard, NoCard, false)
                {
                    outcomes = { new(new(other, puppy, 4)) { LostKeywords = [CardPassivesEnum.Stun] } },
                },
            ]),
        ]);
        pointer.Move(BesideTable);
        pointer.Wait(1);
        var faces = strip.Object.AllInChildren<HistoryPortrait>()
            .OrderBy(static face => face.Area.AnchoredPosition.X).ToList();
        Assert.Equal([spinKick, puppy, NoCard, NoCard, leader, duck, leader, puppy, puppy],
            faces.Select(static face => face.Card));

        // The changes of a card are written beside it.
        var film = arena.CreateFilmStrip(1);
        pointer.Move(CenterOf(faces[1].Area));
        arena.WaitUntil(() => strip.Object.AllInChildren<CardRenderUI>().Any(static card => card.CardRendered));
        pointer.Wait(1);
        film.Capture(1, 0);
        Assert.Contains(arena.World.FindAll<TextMesh>(),
            static mesh => mesh.Text.Contains(KorvuStringGenerator.GetEffectDesc((int)AbilityEffect.Purify)));

        pointer.Move(CenterOf(faces[3].Area));
        pointer.Wait(1);
        film.Capture(1, 0);
        Assert.Contains(arena.World.FindAll<TextMesh>(),
            static mesh => mesh.Text == $"<b>{KorvuStringGenerator.GetLocID(LocIDs.Outcome_Stamina)}</b>: -1");

        pointer.Move(CenterOf(faces[2].Area));
        pointer.Wait(1);
        film.Capture(1, 0);
        Assert.True(IsDescriptionShown(GetPowerName(Arena.Enemy)));
        pointer.Move(CenterOf(strip.Object.AllInChildren<Tooltip>()
            .Single(static tip => tip.Get<Image>() is { RaycastTarget: true }).Area));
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
        history.Get<UI_TurnHistoryManager>()!.CardPressed(Arena.Own.HandCards[1].card.cardId);
        pointer.Wait(0.2f);
        Assert.True(hud.IsTableCovered);
        PressEscape();
        Assert.Equal((false, true, true), (hud.IsTableCovered, Arena.Screen.inputEnabled, history.IsActive));

        pointer.Tap(Finger.PositionOf(Arena.Own.BoardCards.OfType<BoardCreature>()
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
        arena.World.Input.FeedKey(Key.Escape, true);
        pointer.Wait(0.05f);
        arena.World.Input.FeedKey(Key.Escape, false);
        pointer.Wait(0.5f);
    }

    bool IsDescriptionShown(string name) =>
        arena.World.FindAll<TextMesh>().Any(mesh => mesh.Text.StartsWith($"<b>{name}</b>"));

    Vector2 CenterOf(RectTransform part)
    {
        var seen = part.ToScreen(part.Rect.Center);
        return seen with { Y = arena.World.Screen.Height - seen.Y };
    }

    static string GetFighterName(PlayerInfo player) =>
        KorvuStringGenerator.GetCardName(((BoardCreature)player.BoardCards[1]).card!.cardId.id);

    static string GetPowerName(PlayerInfo player) => KorvuStringGenerator.GetPowerName(player.korvPower!.korvuPowerID);

    /// <summary>Gives the player a weapon on this device only, and returns its name.</summary>
    static string GiveWeapon(PlayerInfo player, int id)
    {
        var weapon = player.CreateRuntimeCard(new CardID(id, false))!;
        player.weapons.AddCard(weapon);
        return KorvuStringGenerator.GetCardName(id);
    }
}
