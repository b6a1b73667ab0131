using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;
using LocalisationOverrides;

namespace Korvu.Cards;

/// <summary>A card in a menu or in a preview.</summary>
public sealed class CardRenderUI : Component, IHasLoadingState
{
    public CardQuality cardQuality;
    public bool fadeIn;
    public float fadeInTime = 0.3f;

    public UILocLabelTextMesh? costText, attackText, healthText;
    public CardImages images = null!;
    public SceneObject highlight = null!;
    public SceneObject content = null!;
    public CanvasGroup contentCanvasGroup = null!;

    CardID visibleCardId;
    RuntimeCard? requestedRuntimeCard;
    bool addedToReRender;
    int requestCount;
    Tween? fadeTween;
    int lastSizeVersion = -1;

    public bool CurrentlyRendering { get; private set; }

    bool IHasLoadingState.IsReady => !CurrentlyRendering;

    public CardID CardId { get; private set; }

    public bool CardRendered => images.HasFace;

    public async Task RenderCard(CardID cardId)
    {
        var card = CardService.instance.GetRequiredUICardData(cardId);
        SetNumbers(card, card.ManaCost, card.Attack, card.Life);
        await Show(cardId, card, runtimeCard: null);
    }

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

    /// <param name="mat">The shader of this material must read the picture as <c>_MainTex</c>.</param>
    public void SetImageMaterials(Material? mat) => images.SetMaterial(mat);

    public void SetDefaultImageMaterials() => SetImageMaterials(null);

    public void SetMaterialColours(Color baseImageColour, Color fighterPortaitImageColour) =>
        (images.Face.Color, images.Portrait!.Color) = (baseImageColour, fighterPortaitImageColour);

    public void SetDefaultMaterialColours() => SetMaterialColours(Color.White, Color.White);

    public void SetTextSettings(Color vertexColour, LocalisationFontTypes fontType)
    {
        foreach (var label in (ReadOnlySpan<UILocLabelTextMesh?>)[costText, attackText, healthText])
        {
            if (label is null)
                continue;
            (label.TextColour, label.AssignedFontType) = (vertexColour, fontType);
            label.Refresh();
        }
    }

    public void CleanRawImage() => images.Clear();

    protected override void OnEnable() => ScaleToWidth();

    protected override void LateUpdate() => ScaleToWidth();

    protected override void OnDisable()
    {
        CurrentlyRendering = false;
        content.SetActive(false);
    }

    protected override void OnDestroy()
    {
        if (addedToReRender)
            CardRenderer.Instance.ReRenderAction -= ReRender;
    }

    async Task Show(CardID cardId, UI_CardData card, RuntimeCard? runtimeCard)
    {
        (CardId, requestedRuntimeCard) = (cardId, runtimeCard);
        if (!addedToReRender)
        {
            addedToReRender = true;
            CardRenderer.Instance.ReRenderAction += ReRender;
        }
        var requestNumber = ++requestCount;
        CurrentlyRendering = true;
        var isNewCard = !CardRendered || visibleCardId != cardId;
        if (isNewCard)
        {
            fadeTween?.Kill();
            content.SetActive(false);
            images.Clear();
        }
        try
        {
            if (!await images.Show(
                cardId, card, cardId.isGold, RenderType.UI, cardQuality, runtimeCard: runtimeCard))
                return;
            visibleCardId = cardId;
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
        var hasAttackAndLife = card.Type?.cardTypeEnum != CardTypesEnum.Spell;
        costText?.SetTextDirectly(cost.ToString());
        foreach (var (label, number) in (ReadOnlySpan<(UILocLabelTextMesh?, int)>)[(attackText, attack),
            (healthText, life)])
        {
            label?.SetTextDirectly(number.ToString());
            label?.Object.SetActive(hasAttackAndLife);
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

    void ScaleToWidth()
    {
        var area = RectTransform.Of(Object);
        if (lastSizeVersion == area.SizeVersion)
            return;
        lastSizeVersion = area.SizeVersion;
        content.LocalScale = new Vector3(area.Size.X / DetailedFaceLayout.Width);
    }
}
