/*
 * Shows one amount of an item with its price as a button that can be selected. The owner creates
 * it from Template, calls Init once, and then Populate and SetSelected as often as needed. A press
 * runs UI_OnSelect, which raises OnSelect but does not change the look; the owner answers with
 * SetSelected, since it knows which other button to deselect.
 */
using Korvu.Audio;
using Korvu.Engine.Text;
using Korvu.Engine.Tweens;
using Quorvell.Events;

namespace Korvu.Game.Screens.Shop;

/// <summary>A button that selects how many packs to buy.</summary>
public sealed class UI_Shop_SubCategoryButton : Component
{
    public event Action<UI_Shop_SubCategoryButton>? OnSelect;

    public Button amountButton = null!;
    public UILocLabelTextMesh amountLabel = null!, priceLabel = null!;
    public ArtworkImage baseImage = null!;
    /// <summary>
    /// The deselected colour has no value here, because Init reads it from the paper.
    /// </summary>
    public Color baseImageSelectedColor = Color.Parse("#FFD35A"), baseImageDeselectedColor,
        zozoveTextColor = UI_Shop_Item.PriceColor;
    public float selectedScale = 1.06f, selectionAnimationTime = 0.2f;
    public SceneObject zozoveButtonFill = null!;
    public RectTransform rectTransform = null!;

    public TextMesh amountTextMesh => amountLabel.TextMesh;

    public TextMesh priceTextMesh => priceLabel.TextMesh;

    internal static Template Template { get; } = new("Amount", static root =>
    {
        root.Layer = Layers.UI;
        RectTransform.Of(root).SizeDelta = new(530, 62);
        root.Add<UI_Shop_SubCategoryButton>(button =>
        {
            button.baseImage = root.AddPaper();
            button.baseImage.Area.Fill();
            // The button sits on the paper's own object, so that the whole row reacts to a press.
            button.amountButton = button.baseImage.Object.Add<Button>();
            var paperObject = button.baseImage.Object;
            var textStyle = TextStyle.PaperTitle with { Size = 38 };
            button.amountLabel = paperObject.AddLabel(textId: 0, textStyle, TextAlignment.Left);
            button.amountLabel.Area.SetAnchorsAndMargins(Vector2.Zero, new(0.5f, 1), 24, 2, 0, 2);
            button.priceLabel = paperObject.AddLabel(textId: 0, textStyle, TextAlignment.Left);
            button.priceLabel.Area.SetAnchorsAndMargins(new(0.5f, 0), Vector2.One, 56, 2, 14, 2);
            button.zozoveButtonFill = paperObject.AddCoin().Object;
            RectTransform.Of(button.zozoveButtonFill).Place(new(0.5f), new(22, 0), new(44), new(0.5f));
        });
    });

    public void Init()
    {
        // Must happen while the paper still has its original colour. Called after
        // SetSelected(true), it would store the highlight as the normal colour.
        baseImageDeselectedColor = baseImage.Color;
        rectTransform = RectTransform.Of(Object);
        amountButton.OnClick += UI_OnSelect;
    }

    public void Populate(ShopItemData item)
    {
        // An amount of 1 uses the singular name and other amounts the plural; the number is passed
        // in as text.
        amountLabel.Set(item.amountOfItem == 1 ? item.itemGroupingNameSingular : item.itemGroupingNamePlural,
            [$"{item.amountOfItem}"]);
        if (item.purchaseWithZozove)
            priceLabel.Set(LocIDs.ShopItem_BundleContent_ZozovePlural, [LocManager.FormatNumber(item.price)]);
        SetAsZozoveButton(item.purchaseWithZozove);
    }

    public void SetAsZozoveButton(bool isZozove)
    {
        zozoveButtonFill.SetActive(isZozove);
        if (isZozove)
            (amountLabel.TextColour, priceLabel.TextColour) = (zozoveTextColor, zozoveTextColor);
    }

    public void SetSelected(bool selected)
    {
        baseImage.Color = selected ? baseImageSelectedColor : baseImageDeselectedColor;
        // OutBack overshoots its goal, so the button grows slightly beyond 1.06 before it settles.
        Object.ScaleTo(selected ? selectedScale : 1, selectionAnimationTime).WithEase(Ease.OutBack);
    }

    public void UI_OnSelect()
    {
        // The owner updates the selection first, and the sound event follows.
        OnSelect?.Invoke(this);
        EventManager.Fire(this, new Au_In());
    }
}
