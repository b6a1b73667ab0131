using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Game.Cards.Faces;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.Battle.History;
using static Korvu.Gameplay.TurnHistoryManager;

namespace Korvu.Board.Tests;

/// <summary>What mouse and keyboard can do during a match and a finger cannot.</summary>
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
        var film = arena.Film(2);
        foreach (var (place, name) in new[]
        {
            (On(own.power), PowerOf(Arena.Own)), (On(enemy.power), PowerOf(Arena.Enemy)),
            (On(own.weapon), Arm(Arena.Own, TrainingStick)),
            (On(enemy.weapon), Arm(Arena.Enemy, EquiptOrBuffWeapon.DefaultWeapon)),
            (Finger.On((BoardCreature)Arena.Own.BoardCards[1]), NameOf(Arena.Own)),
            (Finger.On((BoardCreature)Arena.Enemy.BoardCards[1]), NameOf(Arena.Enemy)),
        })
        {
            pointer.Move(place);
            pointer.Rest(1);
            film.Capture(1, 0);
            Assert.True(IsTold(name), name);
            pointer.Move(BesideTable);
            Assert.False(IsTold(name), name);
        }
        film.Save("resting", 960);

        pointer.Move(On(enemy.power));
        pointer.Rest(1);
        pointer.Press(On(enemy.power));
        Assert.False(IsTold(PowerOf(Arena.Enemy)));
    }

    [Fact]
    public void A_returning_player_reads_the_summary_before_the_card_under_the_pointer()
    {
        var strip = arena.World.FindAll<MissedTurn>(includeInactive: true).Single().Object;
        var card = Finger.On((CardView)Arena.Own.HandCards[2]);
        pointer.Move(card);
        pointer.Rest(0.5f);
        Assert.NotNull(Arena.Screen.EnlargedCard);
        GameplayService.Instance!.gameplayController!.StopTurn(Arena.Own);
        arena.PlayUntil(() => !strip.IsActive);
        arena.PlayUntil(() => strip.IsActive);
        pointer.Rest(3);
        Assert.Null(Arena.Screen.EnlargedCard);
        pointer.Move(card + new Vector2(0, 4));
        pointer.Rest(0.3f);
        Assert.NotNull(Arena.Screen.EnlargedCard);

        // Its portraits show their cards in the same way as the hand does.
        pointer.Move(new(40, 480));
        pointer.Rest(0.5f);
        Assert.Empty(strip.AllInChildren<CardRenderUI>());
        var face = strip.AllInChildren<HistoryPortrait>().First(static face => face.HasCard);
        pointer.Move(On(RectTransform.Of(face.Object)));
        // Cards that do not fit into the hand are shown first.
        arena.PlayUntil(() => strip.AllInChildren<CardRenderUI>().Any());
        var read = Assert.Single(strip.AllInChildren<CardRenderUI>());
        arena.WaitUntil(() => read.CardRendered);
        arena.Save("coming back");
    }

    [Theory]
    [InlineData(16)]
    [InlineData(80)]
    [InlineData(210)]
    public void However_much_a_card_says_it_can_be_read_when_it_is_lifted(int id)
    {
        Arena.Own.HandCards.RemoveAt(0);
        var hand = Arena.Screen.AddCardToHand(Arena.Own.CreateCardAndAddToHand(new CardID(id, false))!)!;
        CardAnimation.RearrangeHand(true);
        pointer.Rest(3);
        pointer.Move(Finger.On(hand));
        pointer.Rest(0.5f);
        var card = Arena.Screen.EnlargedCard!;
        Assert.Equal(id, card.card.cardId.id);
        var (sheet, text) =
            (card.sortingGroup.RectTransform, HandFace.GetDescriptionSize(CardRenderer.CreateCardFace(card.card.cardId)));
        var pixels = sheet.ToScreen(sheet.Rect.Max).X - sheet.ToScreen(sheet.Rect.Min).X;
        Assert.InRange(pixels / sheet.Rect.Width * text, 18, 19);
    }

    [Fact]
    public void The_strip_explains_entries_without_a_card_and_shows_who_summoned_a_fighter()
    {
        CardID leader = new(46, false), puppy = new(2, false), spinKick = new(435, false), duck = new(4, false);
        var (own, other) = (Arena.Own.photonID, Arena.Enemy.photonID);
        var strip = arena.World.FindAll<MissedTurn>(includeInactive: true).Single();
        strip.Refresh(GameplayService.gameState,
        [
            new(other, false,
            [
                new(ActionType.PlayHandCard, spinKick, NoCard,
                    false) { outcomes = { new(new(own, puppy, 5), life: -2)
                    {
                        IsPurified = true, LostKeywords = [CardPassivesEnum.Block],
                    } } },
                new(ActionType.AttackBoardCreature, NoCard, NoCard,
                    true) { outcomes = { new(new(own, NoCard), life: -1) } },
                new(ActionType.AttackBoardCreature, leader, duck, false)
                {
                    outcomes = { new(new(other, leader, 1), life: -1, cardChange: CardChange.Removed),
                        new(new(own, duck, 2), life: -1), new(new(other, puppy, 3), cardChange: CardChange.Added) },
                },
            ]),
            new(own, true,
                [new(ActionType.Reaction, NoCard, NoCard,
                    false) { outcomes = { new(new(other, puppy, 4)) { LostKeywords = [CardPassivesEnum.Stun] } } }]),
        ]);
        pointer.Move(BesideTable);
        pointer.Rest(1);
        var faces = strip.Object.AllInChildren<HistoryPortrait>()
            .OrderBy(static face => face.Area.AnchoredPosition.X).ToList();
        Assert.Equal([spinKick, puppy, NoCard, NoCard, leader, duck, leader, puppy, puppy],
            faces.Select(static face => face.Card));

        // What happened to a card is written beside it.
        var film = arena.Film(1);
        pointer.Move(On(faces[1].Area));
        arena.WaitUntil(() => strip.Object.AllInChildren<CardRenderUI>().Any(static card => card.CardRendered));
        pointer.Rest(1);
        film.Capture(1, 0);
        Assert.Contains(arena.World.FindAll<TextMesh>(),
            static mesh => mesh.Text.Contains(KorvuStringGenerator.GetEffectDesc((int)AbilityEffect.Purify)));

        pointer.Move(On(faces[3].Area));
        pointer.Rest(1);
        film.Capture(1, 0);
        Assert.Contains(arena.World.FindAll<TextMesh>(),
            static mesh => mesh.Text == $"<b>{KorvuStringGenerator.GetLocID(LocIDs.Outcome_Stamina)}</b>: -1");

        pointer.Move(On(faces[2].Area));
        pointer.Rest(1);
        film.Capture(1, 0);
        Assert.True(IsTold(PowerOf(Arena.Enemy)));
        pointer.Move(On(strip.Object.AllInChildren<Tooltip>()
            .Single(static tip => tip.Get<Image>() is { RaycastTarget: true }).Area));
        pointer.Rest(1);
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
        pointer.Rest(0.2f);
        Assert.True(hud.IsTableCovered);
        Escape();
        Assert.Equal((false, true, true), (hud.IsTableCovered, Arena.Screen.inputEnabled, history.IsActive));

        pointer.Tap(Finger.On(Arena.Own.BoardCards.OfType<BoardCreature>()
            .First(static view => view.CardPlayable(true))));
        pointer.Rest(0.5f);
        Assert.NotNull(Arena.Screen.currentTargetArrow);
        Escape();
        Assert.Equal((null, false, true),
            (Arena.Screen.currentTargetArrow, Arena.Screen.boardTargeting, history.IsActive));

        Escape();
        Assert.Equal((false, false), (hud.IsTableCovered, history.IsActive));
        Escape();
        Assert.True(hud.IsTableCovered);
    }

    void Escape()
    {
        arena.World.Input.FeedKey(Key.Escape, true);
        pointer.Rest(0.05f);
        arena.World.Input.FeedKey(Key.Escape, false);
        pointer.Rest(0.5f);
    }

    bool IsTold(string name) => arena.World.FindAll<TextMesh>().Any(mesh => mesh.Text.StartsWith($"<b>{name}</b>"));

    Vector2 On(RectTransform part)
    {
        var seen = part.ToScreen(part.Rect.Center);
        return seen with { Y = arena.World.Screen.Height - seen.Y };
    }

    static string NameOf(PlayerInfo player) =>
        KorvuStringGenerator.GetCardName(((BoardCreature)player.BoardCards[1]).card!.cardId.id);

    static string PowerOf(PlayerInfo player) => KorvuStringGenerator.GetPowerName(player.korvPower!.korvuPowerID);

    /// <summary>Gives the player a weapon on this device only, and returns its name.</summary>
    static string Arm(PlayerInfo player, int id)
    {
        var weapon = player.CreateRuntimeCard(new CardID(id, false))!;
        player.weapons.AddCard(weapon);
        return KorvuStringGenerator.GetCardName(id);
    }
}
