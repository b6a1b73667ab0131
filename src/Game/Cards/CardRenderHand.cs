using Korvu.Engine.Text;
using Korvu.Game.Cards.Faces;

namespace Korvu.Cards;

/// <summary>A card in a hand.</summary>
public sealed class CardRenderHand : CardRender
{
    public TextMesh costText = null!, attackText = null!, healthText = null!;

    /// <summary>A dark layer over cards that the player cannot pay for.</summary>
    public SceneObject manaDisabled = null!;

    public SceneObject back = null!;
    public RawImage cardBackMesh = null!;
    public SceneObject highlight = null!;

    /// <summary>A face with a larger portrait and no description.</summary>
    public RawImage compactFace = null!;

    bool isSubscribedToReRender;
    bool isHighlighted;

    public bool ShowsCompactFace
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            UpdateCompactFace().Forget();
        }
    }

    /// <summary>Whether the next card in the hand covers the right side of this card.</summary>
    internal bool IsPartlyCovered
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            UpdateCompactFace().Forget();
        }
    }

    public override async Task RenderCard(CardID cardId)
    {
        await base.RenderCard(cardId);
        if (!isSubscribedToReRender)
        {
            isSubscribedToReRender = true;
            CardRenderer.Instance.ReRenderAction += ReRender;
        }
        var card = cardData!;
        costText.Text = card.ManaCost.ToString();
        attackText.Enabled = healthText.Enabled = card.Type?.cardTypeEnum != CardTypesEnum.Spell;
        await ShowFace(cardId);
    }

    public override void SetLife(int amount, bool displayStatChange, float lerpTime) =>
        healthText.Text = amount.ToString();

    public override void SetAttack(int amount, float lerpTime) => attackText.Text = amount.ToString();

    public override void EnableHighlight(bool active)
    {
        isHighlighted = active;
        UpdateVisibility();
    }

    public override void ManaActive(bool enabled) => manaDisabled.SetActive(!enabled);

    public override void SetBackVisibility(bool isVisible)
    {
        back.SetActive(isVisible);
        UpdateVisibility();
    }

    public override void ShowCardBackWithMaterial(Material cardMat)
    {
        (cardBackMesh.Material, cardBackMesh.Enabled) = (cardMat, true);
        SetBackVisibility(true);
    }

    public override void ResetAllMeshes()
    {
        base.ResetAllMeshes();
        cardBackMesh.Enabled = false;
    }

    protected override void OnDestroy()
    {
        if (isSubscribedToReRender)
            CardRenderer.Instance.ReRenderAction -= ReRender;
    }

    async Task ShowFace(CardID id)
    {
        if (await images.Show(id, cardData!, IsCardGold(), renderType, quality))
            UpdateVisibility();
        await UpdateCompactFace();
    }

    async Task UpdateCompactFace()
    {
        var (id, type) = (new CardID(cardId.id, IsCardGold()), cardData?.Type?.cardTypeEnum ?? CardTypesEnum.None);
        var isCovered = IsPartlyCovered;
        var face = ShowsCompactFace
            ? await CardRenderer.Instance.LoadCompactFace(id, withStats: false, isCovered)
            : null;
        var isOutdated = ShowsCompactFace == (face is null) || id.id != cardId.id || isCovered != IsPartlyCovered;
        if (!this.IsAlive() || isOutdated)
            return;
        (compactFace.Texture, compactFace.Enabled) = (face, ShowsCompactFace);
        compactFace.Material = ShowsCompactFace && id.isGold ? Foil.CreateMaterial(type) : null;
        compactFace.Material?.Set("_MainTex", face);
        images.Face.Enabled = !ShowsCompactFace;
        images.Portrait!.Enabled = !ShowsCompactFace && images.Portrait.Texture is not null;
        foreach (var text in (ReadOnlySpan<TextMesh>)[costText, attackText, healthText])
            text.Object.LocalScale = new(ShowsCompactFace ? CardTemplates.CompactFaceNumberScale : 1);
        SetX(attackText, DetailedFaceLayout.AttackPosition.X, CompactFace.AttackX);
        SetX(healthText, DetailedFaceLayout.LifePosition.X,
            isCovered ? CompactFace.LifeXWhenCovered : CompactFace.LifeX);

        void SetX(TextMesh text, float xOnDetailedFace, float xOnCompactFace) =>
            text.RectTransform.AnchoredPosition = text.RectTransform.AnchoredPosition with
            {
                // The canvas is as large as the detailed face, whose X therefore needs no conversion.
                X = ShowsCompactFace ? CardTemplates.GetXOnHandCanvas(xOnCompactFace) : xOnDetailedFace,
            };
    }

    void UpdateVisibility()
    {
        front.SetActive(images.HasFace && !back.IsActiveSelf);
        highlight.SetActive(isHighlighted && images.HasFace);
    }

    void ReRender()
    {
        if (Object.IsActive)
            ShowFace(cardId).Forget();
    }
}
