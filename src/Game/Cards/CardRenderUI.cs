using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;
using LocalisationOverrides;

namespace Korvu.Cards;

/// <summary>A card in a menu, scaled to the width of its rectangle.</summary>
public sealed class CardRenderUI : Component, IAsyncPicture
{
    public CardQuality cardQuality;
    public bool fadeIn;
    public float fadeInTime = 0.3f;

    /// <summary>The labels for the numbers. Each of them is optional.</summary>
    public UILocLabelTextMesh? costText, attackText, healthText;
    public CardPicture Picture = null!;
    public SceneObject highlight = null!;

    /// <summary>The object with all visible parts. It is hidden until the card has been painted.</summary>
    public SceneObject content = null!;
    public CanvasGroup contentCanvasGroup = null!;

    CardID visibleCard;
    RuntimeCard? requestedRuntimeCard;
    bool addedToReRender;
    int requestCount;
    Tween? fadeTween;
    int lastSizeVersion = -1;

    /// <summary>Whether the card that was requested last is still being painted.</summary>
    public bool CurrentlyRendering { get; private set; }

    bool IAsyncPicture.IsPainted => !CurrentlyRendering;

    public CardID CardId { get; private set; }

    public bool CardRendered => Picture.IsShown;

    /// <summary>Shows a card with its original numbers.</summary>
    public async Task RenderCard(CardID cardId)
    {
        var card = CardService.instance.GetRequiredUICardData(cardId);
        SetNumbers(card, card.ManaCost, card.Attack, card.Life);
        await Show(cardId, card, null);
    }

    /// <summary>Shows a card of a match with its current attack and life.</summary>
    public void RuntimeRenderCard(RuntimeCard runtimeCard)
    {
        var card = CardService.instance.GetRequiredUICardData(runtimeCard.cardId);
        SetNumbers(card, card.ManaCost, GetStat(CardStatsEnum.Attack) ?? card.Attack,
            GetStat(CardStatsEnum.Life) ?? card.Life);
        Show(runtimeCard.cardId, card, runtimeCard).Forget();

        int? GetStat(CardStatsEnum stat) =>
            runtimeCard.namedStats.TryGetValue(stat, out var value) ? value.effectiveValue : null;
    }

    public void EnableHighlight(bool active) => highlight.SetActive(active);

    /// <summary>Draws the card with another material, whose shader reads the picture as <c>_MainTex</c>.</summary>
    public void SetImageMaterials(Material? mat) => Picture.SetMaterial(mat);

    public void SetDefaultImageMaterials() => SetImageMaterials(null);

    public void SetMaterialColours(Color baseImageColour, Color fighterPortaitImageColour) =>
        (Picture.Face.Color, Picture.Portrait!.Color) = (baseImageColour, fighterPortaitImageColour);

    public void SetDefaultMaterialColours() => SetMaterialColours(Color.White, Color.White);

    public void SetTextSettings(Color vertexColour, LocalisationFontTypes fontType)
    {
        foreach (var label in (ReadOnlySpan<UILocLabelTextMesh?>)[costText, attackText, healthText])
        {
            if (label is null)
                continue;
            (label.TextColour, label.AssignedFontStyle) = (vertexColour, fontType);
            label.Refresh();
        }
    }

    public void CleanRawImage() => Picture.Clear();

    protected override void OnEnable() => ScaleToWidth();

    protected override void LateUpdate() => ScaleToWidth();

    protected override void OnDisable()
    {
        requestCount++;
        CurrentlyRendering = false;
        content.SetActive(false);
    }

    protected override void OnDestroy()
    {
        if (addedToReRender)
            CardRenderer.Instance.ReRenderAction -= ReRender;
    }

    async Task Show(CardID id, UI_CardData card, RuntimeCard? runtimeCard)
    {
        (CardId, requestedRuntimeCard) = (id, runtimeCard);
        if (!addedToReRender)
        {
            addedToReRender = true;
            CardRenderer.Instance.ReRenderAction += ReRender;
        }
        var requestNumber = ++requestCount;
        CurrentlyRendering = true;
        // If the same card is painted again, the old face stays until the new one is ready.
        var isNewCard = !CardRendered || visibleCard != id;
        if (isNewCard)
        {
            fadeTween?.Kill();
            content.SetActive(false);
            Picture.Clear();
        }
        try
        {
            if (!await Picture.Show(id, card, id.isGold, RenderType.UI, cardQuality, runtimeCard: runtimeCard))
                return;
            visibleCard = id;
            content.SetActive(true);
            if (!isNewCard)
                return;
            contentCanvasGroup.Alpha = fadeIn ? 0 : 1;
            if (fadeIn)
                fadeTween = contentCanvasGroup.FadeTo(1, fadeInTime);
        }
        finally
        {
            if (requestNumber == requestCount)
                CurrentlyRendering = false;
        }
    }

    void SetNumbers(UI_CardData card, int cost, int attack, int life)
    {
        var hasStats = card.Type?.cardTypeEnum != CardTypesEnum.Spell;
        costText?.SetTextDirectly(cost.ToString());
        foreach (var (label, number) in (ReadOnlySpan<(UILocLabelTextMesh?, int)>)[(attackText, attack),
            (healthText, life)])
        {
            label?.SetTextDirectly(number.ToString());
            label?.Object.SetActive(hasStats);
        }
    }

    void ReRender()
    {
        if (!Object.IsActive)
            return;
        if (requestedRuntimeCard is null)
            RenderCard(CardId).Forget();
        else
            RuntimeRenderCard(requestedRuntimeCard);
    }

    /// <summary>Scales the whole card, because its layout has a fixed size.</summary>
    void ScaleToWidth()
    {
        var area = RectTransform.Of(Object);
        if (lastSizeVersion == area.SizeVersion)
            return;
        lastSizeVersion = area.SizeVersion;
        content.LocalScale = new Vector3(area.Size.X / HandFaceLayout.Width);
    }
}
