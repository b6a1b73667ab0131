/*
 * Builds one section of the shop from a list of items and keeps its width in step with the tiles
 * in it. PopulateCategory makes a tile for each single item and one for each subcategory, and puts
 * small items into shared slots. Tiles report selection and expiry through events: selections go
 * on to this section's own events, while an expired tile leaves the list and the section shrinks
 * or hides. LateUpdate moves the title as the player scrolls.
 */
namespace Korvu.Game.Screens.Shop;

/// <summary>A section of the shop with one kind of item.</summary>
public sealed class UI_Shop_Category : Component
{
    const float TitleRowHeight = 78, TitleClothWidth = 250;

    public event Action<ShopItemData>? OnShopItemSelected;
    public event Action<List<ShopItemData>>? OnShopSubCategorySelected;

    public Template smallItemSlotPrefab = UI_Shop_SmallItemSlot.Template;
    public UILocLabelBase title = null!;
    public RectTransform shopItemContainer = null!, rectTransform = null!;
    public float containerTitleWidth = 50, shopItemsSpacing = 25;
    public Template shopItemPrefab = null!;
    /// <summary>
    /// Counts the small items placed so far. An odd number means that the last pair still has room.
    /// </summary>
    public int itemsInSmallSlots;

    /// <summary>Whether a large item follows the last slot of small items.</summary>
    public bool previousSmallSlotInvalid;

    public List<UI_Shop_SmallItemSlot> smallSlots = [];
    public List<UI_Shop_Item> shopItems = [];

    internal static Template Template { get; } = new("Category", static root =>
    {
        root.Layer = Layers.UI;
        root.Add<UI_Shop_Category>(category =>
        {
            category.rectTransform = RectTransform.Of(root);
            category.rectTransform.SizeDelta = new(100, UI_Shop_Item.LargeItemHeight + TitleRowHeight);
            category.shopItemContainer = root.AddArea("Items");
            category.shopItemContainer.Fill(left: category.containerTitleWidth / 2, top: TitleRowHeight);
            category.shopItemContainer.Object.Add<StackLayout>(
                row => (row.IsRow, row.Spacing) = (true, new(category.shopItemsSpacing)));
            var titleCloth = root.AddPainting(new ClothStrip(Palette.Amber), "Title");
            titleCloth.IsRaycastTarget = false;
            titleCloth.Area.PlaceTopLeft(0, 0, TitleClothWidth, 60);
            // The text stays unset here, because PopulateCategory chooses it by category.
            category.title = titleCloth.Object.AddLabel(textId: 0, TextStyle.Caption with { Size = 40 });
            category.title.Area.Fill(left: 30, right: 30);
        });
    });

    /// <summary>
    /// Adds tiles without removing earlier ones, so a second call would append to the first. The
    /// template must create a UI_Shop_Item.
    /// </summary>
    public void PopulateCategory(ShopItemCategory category, List<ShopItemData> items, Template itemPrefab)
    {
        shopItemPrefab = itemPrefab;
        title.Set(category switch
        {
            ShopItemCategory.Boost => LocIDs.Shop_Boost,
            ShopItemCategory.CardPack => LocIDs.Shop_CardPack,
            ShopItemCategory.Zozove => LocIDs.Shop_Zozove,
            ShopItemCategory.CardBack => LocIDs.Shop_CardBack,
            _ => LocIDs.Shop_Bundle,
        });
        foreach (var item in items.Where(static item => item.subCategory.Length == 0))
            SpawnNewShopItem(item);
        // Groups come after all the single items, in the order in which their first items appear.
        // Items A, B (x), C and D (x) give the tiles A, C and one for B and D.
        foreach (var group in items.Where(static item => item.subCategory.Length > 0)
            .GroupBy(static item => item.subCategory))
        {
            var tile = shopItemPrefab.Instantiate<UI_Shop_Item>(shopItemContainer.Object, active: false);
            tile.PopulateItems([.. group]);
            tile.OnSubCategorySelected += ShopSubCategorySelected;
            AddTile(tile);
        }
        RecalculateSize();
    }

    /// <summary>
    /// Destroys the section itself as well as its tiles, so it cannot be filled again afterwards.
    /// </summary>
    public void WipeCategory()
    {
        foreach (var item in shopItems)
            item.Object.Destroy();
        shopItems.Clear();
        Object.Destroy();
    }

    /// <summary>
    /// Small items are left out of the first sum because their slot's width already covers them.
    /// With a large tile of 316 and a slot of 244, the width is 50 + 341 + 269 = 660.
    /// </summary>
    public void RecalculateSize() => rectTransform.SizeDelta = rectTransform.SizeDelta with
    {
        X = containerTitleWidth
            + shopItems.Where(static item => item.GetItemData() is { isSmallItem: false }).Sum(
                item => item.GetItemWidth() + shopItemsSpacing)
            + smallSlots.Sum(slot => slot.GetItemWidth() + shopItemsSpacing),
    };

    public void OnItemExpired(UI_Shop_Item item)
    {
        shopItems.Remove(item);
        if (shopItems.Count == 0)
            Object.SetActive(false);
        else
            RecalculateSize();
    }

    public void OnSmallItemSlotEmpty(UI_Shop_SmallItemSlot slot) => smallSlots.Remove(slot);

    public void ShopItemSelected(ShopItemData item) => OnShopItemSelected?.Invoke(item);

    public void ShopSubCategorySelected(List<ShopItemData> items) => OnShopSubCategorySelected?.Invoke(items);

    /// <summary>Keeps the title visible while the section scrolls.</summary>
    protected override void LateUpdate()
    {
        if (Object.GetInParents<ScrollView>() is not { } scrollView)
            return;
        var titleClothArea = title.ParentArea;
        // The scroll view's left edge, measured from the left edge of this section. It is negative
        // while the section starts to the right of that edge.
        var visibleLeft = Object.ToLocal(scrollView.Object.ToWorld(new(scrollView.Area.Rect.Min, 0))).X
            - rectTransform.Rect.Min.X;
        var minX = containerTitleWidth / 2;
        // Math.Clamp throws if the minimum exceeds the maximum, so a narrow section falls back to
        // minX. A width of 660 lets the title move from 25 to 385.
        var maxX = Math.Max(minX, rectTransform.Size.X - TitleClothWidth - shopItemsSpacing);
        var x = Math.Clamp(visibleLeft + 20, minX, maxX);
        if (titleClothArea.AnchoredPosition.X != x)
            titleClothArea.AnchoredPosition = titleClothArea.AnchoredPosition with { X = x };
    }

    void SpawnNewShopItem(ShopItemData item)
    {
        var tile = item.isSmallItem ? GetNextSmallItemSlot().SpawnItemInSlot(shopItemPrefab)
            : shopItemPrefab.Instantiate<UI_Shop_Item>(shopItemContainer.Object, active: false);
        previousSmallSlotInvalid |= !item.isSmallItem;
        // The data and the handlers must be in place before AddTile activates the tile.
        tile.PopulateItem(item);
        tile.OnItemSelected += ShopItemSelected;
        AddTile(tile);
    }

    void AddTile(UI_Shop_Item tile)
    {
        tile.OnItemExpire += OnItemExpired;
        shopItems.Add(tile);
        // This line stays last, because an active tile removes itself if its item has expired.
        tile.Object.SetActive(true);
    }

    /// <summary>
    /// Small items stand in pairs, one above the other. After a large item, a new slot begins only if the last pair is
    /// complete.
    /// </summary>
    UI_Shop_SmallItemSlot GetNextSmallItemSlot()
    {
        // For small, large, small, small, the second small item completes the first pair although
        // a large item came between. The third finds an even count and the flag still set, so it
        // opens a new slot. Without a large item, further pairs go into the same slot.
        var isLastPairComplete = itemsInSmallSlots % 2 == 0;
        if (itemsInSmallSlots == 0 || (isLastPairComplete && previousSmallSlotInvalid))
        {
            smallSlots.Add(GenerateNewSmallSlot());
            previousSmallSlotInvalid = false;
        }
        itemsInSmallSlots++;
        return smallSlots[^1];
    }

    UI_Shop_SmallItemSlot GenerateNewSmallSlot()
    {
        var slot = smallItemSlotPrefab.Instantiate<UI_Shop_SmallItemSlot>(shopItemContainer.Object);
        slot.OnSmallItemSlotEmpty += OnSmallItemSlotEmpty;
        return slot;
    }
}
