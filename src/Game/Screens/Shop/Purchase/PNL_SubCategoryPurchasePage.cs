/*
 * Extends the purchase popup to a list of items that differ in amount, with one button for each.
 * Setup with a list shows the selected item through the inherited Setup, matches the buttons to
 * the list, and fills the panel of rarity chances. Pressing another amount button goes through
 * SubcategoryButtonSelected, which runs just the inherited Setup for the new item. The list and
 * spawnedButtons share their indexes, so both must keep the same order.
 */
using Korvu.Engine.Text;
using Korvu.Game.Screens.Rewards.Chests;
using static Korvu.Game.Screens.Shop.CardPackPurchasePage_PopulationInfo;

namespace Korvu.Game.Screens.Shop;

/// <summary>Lets the player choose how many packs to buy, and shows the chance of each card rarity.</summary>
public sealed class PNL_SubCategoryPurchasePage : PNL_ShopPurchasePagePopup
{
    public Template amountButtonPrefab = UI_Shop_SubCategoryButton.Template;
    public SceneObject amountButtonSpawnPoint = null!, rarityPanel = null!;
    /// <summary>
    /// Buttons are kept and reused between openings. The list may be longer than the current items;
    /// the surplus buttons are inactive.
    /// </summary>
    public List<UI_Shop_SubCategoryButton> spawnedButtons = [];
    public UI_Shop_SubCategoryButton? selectedButton;
    /// <summary>
    /// Hides the inherited field of the same name but does not replace it: the inherited methods
    /// still use their own field, which holds the single item on display.
    /// </summary>
    public new List<ShopItemData> cachedShopItemData = [];
    /// <summary>
    /// Setup picks the entry whose pack id, followed by the item's number, equals the shop id. A
    /// pack without a matching entry gets no rarity table.
    /// </summary>
    public CardPackPurchasePage_PopulationInfo[] cardPackPopulationInfo =
    [
        new()
        {
            packType = CardPackType.Pack, titleLocId = LocIDs.ShopItem_CardPack_BigTitle,
            smallTitleLocId = LocIDs.Chests_DropChanceLabel, bodyLocId = LocIDs.ShopItem_CardPack_DescriptionBody,
        },
        new()
        {
            packType = CardPackType.Rare, titleLocId = LocIDs.ShopItem_RarePack_BigTitle,
            smallTitleLocId = LocIDs.Chests_DropChanceLabel, bodyLocId = LocIDs.ShopItem_RarePack_DescriptionBody,
        },
        new()
        {
            packType = CardPackType.Foil, titleLocId = LocIDs.ShopItem_FoilPack_BigTitle,
            smallTitleLocId = LocIDs.Chests_DropChanceLabel, bodyLocId = LocIDs.ShopItem_FoilPack_DescriptionBody,
        },
    ];
    public UILocLabelBase rarityPanel_bigTitle = null!, rarityPanel_subTitle = null!, rarityPanel_Body = null!;
    public UI_RarityTable rarityTable = null!;

    public static new UIPanelReference Template =>
        UIPanelReference.Create<PNL_SubCategoryPurchasePage>(
            Hub_UIPanelIds.Shop_SubCategoryPurchasePagePopup, static panel =>
            {
                var descriptionTray = AddSharedWidgets(panel);
                // Keeps the lower 250 of the tray free for the amount buttons, whose area ends 240
                // above the bottom edge.
                panel.descriptionBody.Area.Fill(left: 34, bottom: 250, right: 34, top: 76);
                var amountButtonArea = descriptionTray.AddArea("Amounts");
                // The area reaches from 34 to 240 above the tray's bottom and is 206 high. Three
                // buttons with two gaps of 10 get (206 - 20) / 3 = 62 each, the height in the
                // button template.
                amountButtonArea.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 44,
                    bottom: 34, right: 44, top: -240);
                amountButtonArea.Object.Add<StackLayout>(
                    static column => (column.ChildrenHaveEqualLength, column.StretchesChildren, column.Spacing) =
                        (true, true, new(10)));
                panel.amountButtonSpawnPoint = amountButtonArea.Object;
                AddBottomButton(descriptionTray, bottom: -70, LocIDs.Chests_DropChanceLabel, panel.ShowRarityPanel);

                var rarityPaper =
                    descriptionTray.AddPainting(new PaperSheet(Palette.Cream) { CornerRadius = 24 }, "Chances");
                // Reaches 74 below the tray, so that it also covers the button that opens it,
                // whose lower edge hangs 70 below.
                rarityPaper.Area.Fill(left: -6, bottom: -74, right: -6, top: 0);
                panel.rarityPanel = rarityPaper.Object;
                panel.rarityPanel_bigTitle =
                    panel.rarityPanel.AddLabel(textId: 0, TextStyle.PaperTitle, TextAlignment.Left);
                panel.rarityPanel_bigTitle.Area.SetAnchorsAndMargins(
                    new(0, 1), new(0.5f, 1), left: 26, bottom: -64, right: 0, top: 8);
                panel.rarityPanel_subTitle =
                    panel.rarityPanel.AddLabel(textId: 0, TextStyle.Body, TextAlignment.Right);
                panel.rarityPanel_subTitle.Area.SetAnchorsAndMargins(
                    new(0.5f, 1), Vector2.One, left: 0, bottom: -64, right: 26, top: 8);
                panel.rarityPanel_Body = panel.rarityPanel.AddLabel(textId: 0, TextStyle.Note);
                panel.rarityPanel_Body.Area.SetAnchorsAndMargins(
                    new(0, 1), Vector2.One, left: 26, bottom: -136, right: 26, top: 64);
                var tableArea = panel.rarityPanel.AddArea("Table");
                tableArea.Place(anchor: new(0, 1), position: new(30, -142), size: new(712, 370));
                // Shrinks the table from 712 by 370 to about 570 by 296, which fits the paper's
                // width of 632 and ends above the OK button.
                tableArea.Object.LocalScale = new(0.8f);
                panel.rarityTable = UI_RarityTable.AddTo(tableArea.Object);
                AddBottomButton(panel.rarityPanel, bottom: 4, LocIDs.Confirm_Ok, panel.HideRarityPanel);
            });

    public void Setup(List<ShopItemData> items, int selectedIndex)
    {
        cachedShopItemData = items;
        // An empty list ends up here too, since index 0 is not below a count of 0.
        if (selectedIndex >= items.Count)
        {
            Log.Error("Tried to open the card pack purchase page with an invalid index");
            return;
        }
        var item = items[selectedIndex];
        Setup(item);
        SetupPurchaseAmountButtons(items, selectedIndex);
        // The template leaves the panel active, and it may still be open from the last visit, so
        // it is closed on each successful opening.
        HideRarityPanel();
        if (item.category != ShopItemCategory.CardPack)
            return;
        // Shop ids end in a number that counts from 1. With a pack id of sc_korvu_rarepack, index
        // 1 must be the item sc_korvu_rarepack2, so the lookup fails if the list is not in the
        // order of these numbers.
        if (Array.Find(cardPackPopulationInfo,
            entry => entry.GetPackId() + (selectedIndex + 1) == item.shopID) is not { } packInfo)
        {
            Log.Error("No Subcatagory population info found for the cardpack subcatagory; " + item.shopID);
            return;
        }
        rarityTable.PopulateRarityTable(packInfo.GetRarityTable());
        rarityPanel_bigTitle.Set(packInfo.titleLocId);
        rarityPanel_subTitle.Set(packInfo.smallTitleLocId);
        rarityPanel_Body.Set(packInfo.bodyLocId);
    }

    /// <summary>
    /// Matches the buttons to the items, creating what is missing and hiding what is left over:
    /// with three buttons and two items, the third is deactivated. The selected index must lie
    /// within the list.
    /// </summary>
    public void SetupPurchaseAmountButtons(List<ShopItemData> items, int selectedIndex)
    {
        for (var i = 0; i < items.Count; i++)
        {
            // Earlier rounds have made sure that at least i buttons exist, so adding one is
            // enough.
            if (i == spawnedButtons.Count)
                spawnedButtons.Add(GenerateSubCategoryButton(items[i], selected: false));
            spawnedButtons[i].Object.SetActive(true);
            spawnedButtons[i].Populate(items[i]);
            spawnedButtons[i].SetSelected(i == selectedIndex);
        }
        selectedButton = spawnedButtons[selectedIndex];
        foreach (var button in spawnedButtons.Skip(items.Count))
            button.Object.SetActive(false);
    }

    public UI_Shop_SubCategoryButton GenerateSubCategoryButton(ShopItemData item, bool selected)
    {
        var button = amountButtonPrefab.Instantiate<UI_Shop_SubCategoryButton>(amountButtonSpawnPoint);
        // Init records the paper's colour as the deselected one, so it must run before the button
        // is first selected.
        button.Init();
        button.Populate(item);
        // Subscribed at creation and not when a button is reused, which keeps it to one call per
        // press.
        button.OnSelect += SubcategoryButtonSelected;
        return button;
    }

    public void SubcategoryButtonSelected(UI_Shop_SubCategoryButton? button)
    {
        // Pressing the selected button again changes nothing. For a button outside the list
        // IndexOf gives -1, which the pattern rejects; otherwise it stores the position in index.
        if (button is null || button == selectedButton || spawnedButtons.IndexOf(button) is not (>= 0 and var index))
            return;
        selectedButton?.SetSelected(false);
        button.SetSelected(true);
        selectedButton = button;
        // Picks the inherited overload for a single item, which renews price, texts and buy button
        // but leaves the amount buttons and the rarity table untouched.
        Setup(cachedShopItemData[index]);
    }

    public void ShowRarityPanel() => rarityPanel.SetActive(true);

    public void HideRarityPanel() => rarityPanel.SetActive(false);

    static void AddBottomButton(SceneObject parent, float bottom, LocID text, Action onClick)
    {
        var button = parent.AddButton(text, Tone.Blue, onClick);
        // The pivot is the middle of the lower edge, so a negative bottom lets the button hang
        // below its parent.
        button.Area.Place(
            anchor: new(0.5f, 0), position: new(0, bottom), size: new(360, 88), pivot: new(0.5f, 0));
    }
}
