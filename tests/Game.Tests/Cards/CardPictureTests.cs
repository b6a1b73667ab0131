/*
 * Renders cards in a hand, on the board, in a menu and through a debug generator, and saves a
 * picture of each scene. Each test creates its own CardFixture first, so no state is shared
 * between tests. The lambdas given to fixture.Wait create a view, start its rendering and return
 * the task. Values are checked and pictures saved only after that wait.
 */
using Korvu.Game.Tests.UI;
using Korvu.Records.Content;

namespace Korvu.Game.Tests.Cards;

public sealed class CardPictureTests
{
    [Fact]
    public void Cards_in_a_hand_can_be_rendered()
    {
        using var fixture = new CardFixture(1280, 720);
        var cardBackMaterial = CardBacks.Material(0);
        (int Id, bool IsGold)[] cards = [(9, false), (14, true), (200, false), (400, true), (5, false), (5, true),
            (311, false), (311, true), (12, false), (13, false)];
        // Select is lazy, so a view is created and its rendering started only when Wait goes
        // through the sequence.
        fixture.Wait(cards.Select((card, i) =>
        {
            var view = CardTemplates.Hand(CardQuality.High).Instantiate<CardRenderHand>();
            // Integer division picks the row: i = 7 gives column 2 and row 1, so x = 2 * 1.7 - 3.4
            // = 0 and y = -2.5 + 1.25 = -1.25.
            view.Object.LocalPosition = new(i % 5 * 1.7f - 3.4f, i / 5 * -2.5f + 1.25f, 0);
            view.Object.LocalScale = new(1.6f);
            if (i == 8)
                view.Object.LocalAngles = new(0, 35, 0);
            var renderingTask = view.RenderCard(new CardID(card.Id, card.IsGold));
            // These states are set before the rendering task has been waited for, so they must
            // still hold when it ends.
            view.EnableHighlight(i is 0 or 6);
            view.ManaActive(i != 2);
            if (i == 9)
                view.ShowCardBackWithMaterial(cardBackMaterial);
            return renderingTask;
        }));
        fixture.SavePicture("cards-hand");
    }

    [Fact]
    public void Fighters_on_the_board_show_an_icon_for_their_ability()
    {
        using var fixture = new CardFixture(1280, 720);
        var views = new List<CardRenderBoard>();
        List<CardPassivesEnum> keywords =
            [CardPassivesEnum.Sleep, CardPassivesEnum.Speedy, CardPassivesEnum.Block, CardPassivesEnum.Stealth,
                CardPassivesEnum.Alpha];
        fixture.Wait(Enumerable.Range(0, 8).Select(i =>
        {
            var view = CardTemplates.Board(CardQuality.High).Instantiate<CardRenderBoard>();
            views.Add(view);
            view.Object.LocalPosition = new(i % 4 * 2.1f - 3.15f, i / 4 * -2.5f + 1.2f, 0);
            view.Object.LocalScale = new(1.75f);
            // The cast gives -1, 0, 1 and 2 in both rows, so each of these frames is drawn once
            // normal and once gold.
            view.SetOverrideFrame((OverrideFrame)(i % 4 - 1));
            var cardId = new[] { 12, 13, 34, 99, 46, 58, 71, 17 }[i];
            var renderingTask = view.RenderCard(new CardID(cardId, _isGold: i > 3));
            view.EnableHighlight(i == 0);
            view.UpdateTriggers(i % 2 == 0 ? ["OnPlay", "OnDeath"] : []);
            // Take stops at the end of the list: view 0 gets one passive, view 4 gets five, and
            // views 5 to 7 get the same five.
            view.UpdatePassives([.. keywords.Take(i + 1)]);
            return renderingTask;
        }));
        views[1].SetLife(1, displayStatChange: true, lerpTime: 0);
        views[2].SetLife(19, displayStatChange: true, lerpTime: 0);
        for (var i = 0; i < 30; i++)
            fixture.World.RunFrame(1 / 60f);
        fixture.SavePicture("cards-board");
        Assert.All(views.Index(), static entry => Assert.Equal(entry.Index % 2 == 0, entry.Item.triggerIcon.Enabled));
        // Attack and life move apart to make room for the icon of an ability.
        Assert.True(GetAttackPosition(views[0]) < GetAttackPosition(views[1]));

        static float GetAttackPosition(CardRenderBoard view) => view.attackIcon.RectTransform.AnchoredPosition.X;
    }

    [Fact]
    public void Cards_in_a_menu_can_be_rendered()
    {
        using var fixture = new CardFixture(1280, 720);
        var canvas = TestWindow.AddCanvas();
        fixture.Wait(Enumerable.Range(0, 10).Select(i =>
        {
            var view = CardTemplates.MenuCard().Instantiate<CardRenderUI>(canvas.Object);
            // Steps of 370 and 520 leave gaps of 30 and 44 between cards of 340 by 476. The last
            // column starts at 1520 and ends at 1860.
            RectTransform.Of(view.Object).Place(new(0, 1), new(40 + i % 5 * 370, -20 - i / 5 * 520), new(340, 476));
            return view.RenderCard(new CardID(301 + i * 7, _isGold: i % 3 == 1));
        }));
        for (var i = 0; i < 30; i++)
            fixture.World.RunFrame(1 / 60f);
        fixture.SavePicture("cards-menu");
    }

    [Fact]
    public void A_range_of_cards_can_be_saved_as_pictures_with_a_report()
    {
        using var fixture = new CardFixture(1280, 720);
        var canvas = TestWindow.AddCanvas();
        canvas.Object.Add<CardRenderDebugMenu>();
        var folder = Directory.CreateTempSubdirectory("cards");
        // The limit is read from the shipped data, so card 9 sits exactly on it even if its name
        // changes.
        var nameLengthOfCard9 =
            GameTables.Shipped.CardData.localCards.Find(card => card.currentID == 9)!.name.Length;
        var generator = new SceneObject("Generator")
            .Add<CardRenderDebug>(newGenerator => newGenerator.nameCharacterLimit = nameLengthOfCard9);
        fixture.Wait(generator.Generate(minCard: 9, maxCard: 20, CardRenderDebugType.Multi, folder.FullName));
        var report = File.ReadAllLines(Path.Combine(folder.FullName, "Report.txt"));

        // The range includes both ends, so 12 cards fill one picture of ten and one of two. Order
        // sorts the names as text, which puts "19" before "9".
        Assert.Equal(["19-20-Multi.png", "9-18-Multi.png"], folder.GetFiles("*.png").Select(file => file.Name).Order());
        // The report also lists names whose length equals the limit.
        Assert.Equal(["Multi Report. CardID 9 to 20", "",
            $"Card ID: 9 - Name text over character limit {nameLengthOfCard9}/{nameLengthOfCard9}"], report[..3]);
        Assert.Equal("Card ID: 11 - Generated", report[4]);
        fixture.SavePicture("cards-review");
        folder.Delete(recursive: true);
    }
}
