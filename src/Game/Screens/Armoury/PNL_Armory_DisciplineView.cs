/*
 * Shows one page per discipline, chosen with a grid of buttons. The first OnShowCalled builds a
 * button and a page for each discipline through AddView and AddPage; later calls reuse them,
 * update the levels and select the first discipline again. An index into disciplineViews stands
 * for both a button and its page, and UI_SelectDiscipline uses it to make one page active. Cards
 * on a page are not painted until that page is enabled, which spreads the work over the visits.
 */
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Game.Cards.Faces;
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.MainMenu;
using Korvu.Records.Content;
using Quorvell.Events;
using SkiaSharp;

namespace Korvu.Game.Screens.Armoury;

/// <summary>Shows each discipline with its master and its rarest cards.</summary>
public sealed class PNL_Armory_DisciplineView : UIPanel
{
    const int CardsPerDiscipline = 3;

    /// <summary>
    /// An index of -1 means that no discipline is selected yet, which UI_SelectDiscipline checks
    /// before it deselects the previous button.
    /// </summary>
    public int selectedDisciplineIndex = -1, playerLevel;
    public ArmoryDisciplineView[] disciplineViews = [];

    SceneObject disciplinePages = null!;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Armory_DisciplineView>(Hub_UIPanelIds.Armory_DisciplineView, static panel =>
        {
            panel.Object.Add<FocusScope>();
            var hall = panel.Object.AddCustomPainting(
                static (canvas, area) => PaintHall(canvas, area, Skia.Hex("#9A6A50"), Skia.Hex("#5A3048")),
                name: "Hall");
            // Clicks must not reach the armoury behind this panel.
            hall.IsRaycastTarget = true;
            hall.Area.Fill(-60, 0, -60, 0);
            // The pages get their own area ahead of the back button and the title. Each page has a
            // hall that fills the screen and would cover them if it were added to the panel later.
            var pagesArea = panel.Object.AddArea("Screens");
            pagesArea.Fill();
            panel.disciplinePages = pagesArea.Object;
            var backButton = panel.Object.AddIconButton("return-arrow", Tone.Plum, panel.UI_OnBackButtonPressed)
                .WithShortcut(Key.Escape);
            backButton.Area.Place(new(0, 1), new(24, -16), backButton.Area.SizeDelta);
            var titleBoard = panel.Object.AddWoodBoard(Palette.Lacquer, hasRivets: true);
            titleBoard.Area.Place(new(0, 1), new(140, -16), new(420, 100));
            titleBoard.Object.AddLabel(LocIDs.Armory_Disciplines, TextStyle.Title).Area.Fill(26, 6, 26, 6);
        });

    public void UI_SelectDiscipline(int _toSet)
    {
        // A discipline above the player's level can't be opened, and the current page and
        // selection stay as they are.
        if (playerLevel < disciplineViews[_toSet].levelRequirement)
            return;
        for (var i = 0; i < disciplineViews.Length; i++)
            disciplineViews[i].screen.SetActive(i == _toSet);
        disciplineViews[_toSet].button.EnableSelection();
        // Without the second test, pressing the selected button again would switch off the
        // selection that was just enabled.
        if (selectedDisciplineIndex >= 0 && selectedDisciplineIndex != _toSet)
            disciplineViews[selectedDisciplineIndex].button.DisableSelection();
        selectedDisciplineIndex = _toSet;
        EventManager.Fire(this, new Au_In());
    }

    public void UI_OnBackButtonPressed()
    {
        UIPanelService.SetNavBarVisible(true);
        UI_ClosePopup_Confirm();
    }

    protected override void OnShowCalled()
    {
        // The views are built on the first show because they depend on the discipline list of the
        // service. An array that has been filled is kept.
        if (disciplineViews.Length == 0)
            disciplineViews = [.. KorvuService.instance.discipline.allDisciplines.Select(AddView)];
        playerLevel = ServerService.User.UserPlayerData.userCoreData.playerExperienceData.playerLevel;
        // Iterating by reference makes the new level requirement land in the array itself, where
        // UI_SelectDiscipline reads it.
        foreach (ref var view in disciplineViews.AsSpan())
        {
            var id = view.disciplineId;
            // Looks the row up by id, so the views don't rely on the list keeping its order since
            // they were built.
            var discipline = KorvuService.instance.discipline.allDisciplines.Find(row => row.id == id)!;
            view.levelRequirement = discipline.levelRequirement;
            view.button.SetupUI(discipline, playerLevel);
            view.button.DisableSelection();
        }
        // All buttons have just been deselected, so the old index is dropped before the first
        // discipline is selected.
        selectedDisciplineIndex = -1;
        UI_SelectDiscipline(0);
    }

    ArmoryDisciplineView AddView(Korvu_Discipline discipline, int index)
    {
        var button = KorvCreation_DisciplineUI.AddTo(Object, _ => UI_SelectDiscipline(index));
        // Fills two columns row by row, 272 apart across and 262 down. Index 3 is in column 1 and
        // row 1, so it goes to x -618 and y -452.
        button.Area.Place(new(0.5f, 1), new(index % 2 * 272 - 890, -190 - index / 2 * 262), new(248, 224), new(0, 1));
        return new(discipline.id, AddPage(disciplinePages, discipline.id), button);
    }

    static SceneObject AddPage(SceneObject parent, int disciplineId)
    {
        var look = GameTables.Shipped.CardSetLooks[disciplineId];
        var page = parent.AddArea($"Discipline {disciplineId}");
        page.Fill();
        page.Object.AddCustomPainting((canvas, area) =>
        {
            PaintHall(canvas, area, SKColor.Parse(look.GlowColor), SKColor.Parse(look.FrameColor));
            canvas.DrawIcon(look.Icon, new(area.MidX - 40, area.Top + 470), 620, SKColors.White.WithOpacity(0.16f));
        }, name: "Hall").Area.Fill(-60, 0, -60, 0);
        // A discipline without cards in the catalogue gets an empty list. Otherwise gold versions
        // are dropped and the rarest cards come first, with the type id deciding between equal
        // rarities.
        var cards = CardService.instance.catalogCards.catalogBySetsDictionary.GetValueOrDefault(disciplineId, [])
            .Where(static entry => !entry.id.isGold).OrderByDescending(static entry => entry.card.cardRarityID)
            .ThenBy(static entry => entry.card.cardTypeId).Take(CardsPerDiscipline).ToList();
        // The rarest card has index 0 and is placed last, so that it lies in the middle, larger
        // and on top of the other two.
        foreach (var (cardIndex, x, y, angle, width) in (ReadOnlySpan<(int, float, float, float, float)>)
            [(1, -172, -40, 8, 246), (2, 172, -40, -8, 246), (0, 0, 10, 0, 306)])
        {
            // With fewer than three cards the side places stay empty; a single card fills just the
            // middle.
            if (cardIndex >= cards.Count)
                continue;
            var cardArea = page.Object.AddArea("Card");
            // The height follows from the width and the proportions of the card face, so the cards
            // keep their shape at both sizes.
            cardArea.Place(new(0.5f), new(x - 52, y),
                new(width, width * CompactFace.Height / CompactFace.Width), new(0.5f));
            cardArea.Object.LocalAngles = new(0, 0, angle);
            cardArea.Object.Add<LazyCard>(card =>
                (card.Id, card.CompactCard) = (cards[cardIndex].id, CompactCard.AddTo(cardArea.Object)));
        }
        page.Object.AddMasterAndDescription(disciplineId).Place(new(0.5f), new(580, -110), new(570, 600), new(0.5f));
        // Pages start inactive; UI_SelectDiscipline turns on the chosen one.
        page.Object.SetActive(false);
        return page.Object;
    }

    /// <summary>
    /// Paints both the neutral hall behind the pages and the coloured hall of each page. The light
    /// is centred 40 left of the middle, like the large icon in AddPage, which leaves room for the
    /// master on the right.
    /// </summary>
    static void PaintHall(SKCanvas canvas, SKRect area, SKColor lightColor, SKColor darkColor)
    {
        using (var wall = Skia.RoundRect(area, 0))
            canvas.FillWithGradient(wall, darkColor.Darken(0.3f), darkColor);
        canvas.DrawGlow(area.MidX - 40, area.Top + 500, 900, lightColor, 0.8f);
        canvas.DrawRays(area.MidX - 40, area.Top + 500, 1300, lightColor.Lighten(0.5f), 18, 0.2f);
        // The floor is painted last so that it covers the glow and the rays from 920 downwards.
        using var floor = Skia.RoundRect(new(area.Left, area.Top + 920, area.Right, area.Bottom + 20), 0);
        canvas.DrawPlanks(floor, darkColor.Mix(Skia.Hex("#8A4A3C"), 0.6f), 54, upright: false);
    }

    /// <summary>A card that is not painted until its page opens.</summary>
    sealed class LazyCard : Component
    {
        public CardID Id { get; set; }

        public CompactCard CompactCard { get; set; } = null!;

        /// <summary>
        /// Runs when the page becomes active and draws the card then, so Id and CompactCard have to
        /// be set before that.
        /// </summary>
        protected override void OnEnable() => CompactCard.Show(Id);
    }
}
