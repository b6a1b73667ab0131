/*
 * Lays out the card screen: a rack of cards above, a bench below that holds both the filters and
 * the crafting controls, and two tabs that switch between them. The managers made here are stored
 * in the panel's fields, which its other methods use without null checks. The label with the
 * essence balance is created early because the crafting manager and the crafting overlay both
 * receive it.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Decks;

namespace Korvu.Game.Screens.Armoury;

public sealed partial class PNL_Armory_CardsOverlay
{
    const float BottomAreaHeight = 190;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_Armory_CardsOverlay>(Hub_UIPanelIds.Armory_CardsOverlay, static panel =>
        {
            var screen = panel.Object;
            screen.Add<FocusScope>();
            var background = SmithyBackground.AddTo(screen);
            var essenceText = screen.AddBalance(Skia.DrawEssence);
            essenceText.Object.Parent!.Get<RectTransform>()!.Place(Vector2.One, new(-28, -28), new(250, 82));

            var cardArea = screen.AddArea("Rack");
            // The bench ends 210 above the bottom edge (20 margin plus 190 height) and the rack
            // starts at 226, which leaves 16 between them.
            cardArea.Fill(left: 10, bottom: BottomAreaHeight + 36, right: SmithyBackground.FireplaceWidth, top: 140);
            panel.m_cardDisplayManager =
                cardArea.Object.Add<Armory_CardDisplayManager>(static manager => manager.AddParts());
            var bottomArea = screen.AddArea("Bench");
            // Both anchors lie on the bottom edge, so the negative top margin is what gives the
            // bench its height of 190.
            bottomArea.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 10, bottom: 20,
                right: SmithyBackground.FireplaceWidth,
                top: -20 - BottomAreaHeight);
            var filters = bottomArea.Object.AddArea("Filters");
            filters.Fill();
            panel.m_cardFilterManager = filters.Object.AddTwoLineFilterBoard();
            panel.m_cardCraftingManager = Armory_CardCraftingManager.AddTo(bottomArea.Object, essenceText);

            var backButton = screen.AddIconButton("return-arrow", Tone.Plum, panel.OnBackButtonPressed)
                .WithShortcut(Key.Escape);
            backButton.Area.Place(new(0, 1), new(24, -16), backButton.Area.SizeDelta);
            panel.tabs = screen.AddTabs(Palette.Red, ("anvil", LocIDs.Kavomari_Armory_ForgeandScrap),
                ("magnifying-glass", LocIDs.Kavomari_Armory_Browse));
            panel.tabs.Area.Place(new(0, 1), new(150, -12), new(820, 100));
            // A double click would open the tab and close it again.
            panel.tabs[0].DoubleClickCountsOnce = true;
            // The order of the tabs matters: UpdateSidePanelButtons selects index 0 for crafting
            // and index 1 for browsing.
            panel.tabs[0].OnClick += panel.OnClick_CardCrafting;
            panel.tabs[1].OnClick += panel.OnFilterButtonPressed;
            (panel.m_craftingButtonIndicator, panel.m_filterButtonIndicator) = (AddIndicator(0), AddIndicator(1));
            // The panel and the display manager must share one overlay, because the panel hides it
            // after a save and checks it before reloading the page. It is added last so that it
            // covers the rest of the screen.
            panel.m_cardCraftingOverlay = panel.m_cardDisplayManager.m_armoryCardInfoOverlay =
                Armory_CardCraftingOverlay.AddTo(screen, background, essenceText);

            SceneObject AddIndicator(int tabIndex)
            {
                // Returns the badge around the label, so that switching the indicator off hides
                // all of it.
                var indicator = panel.tabs[tabIndex].Object.AddTextInBadge("!").Object.Parent!;
                RectTransform.Of(indicator).Place(new(1, 0), new(-8, 10), new(50), new(0.5f));
                return indicator;
            }
        });
}
