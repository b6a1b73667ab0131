using Korvu.Engine.Text;
using Korvu.Game.Cards.Faces;

namespace Korvu.Cards;

/// <summary>A card in a hand. It can be face down.</summary>
public sealed class CardRenderHand : CardRender
{
    public TextMesh costText = null!, attackText = null!, healthText = null!;

    /// <summary>A dark layer over cards that the player cannot pay for.</summary>
    public SceneObject manaDisabled = null!;

    /// <summary>The back of the card, above everything else.</summary>
    public SceneObject back = null!;
    public RawImage cardBackMesh = null!;
    public SceneObject highlight = null!;

    /// <summary>A face with a larger picture and no description. While enabled, it replaces the normal face.</summary>
    public RawImage shortFace = null!;

    bool addedToReRender;
    bool isHighlighted;

    public bool ShowsShortFace
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            UpdateShortFace().Forget();
        }
    }

    /// <summary>Whether the next card covers a part of this one, as in a full hand.</summary>
    internal bool IsPartlyCovered
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            UpdateShortFace().Forget();
        }
    }

    public override async Task RenderCard(CardID cardId)
    {
        await base.RenderCard(cardId);
        if (!addedToReRender)
        {
            addedToReRender = true;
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
        if (addedToReRender)
            CardRenderer.Instance.ReRenderAction -= ReRender;
    }

    async Task ShowFace(CardID id)
    {
        if (await Picture.Show(id, cardData!, IsCardGold(), renderType, quality))
            UpdateVisibility();
        await UpdateShortFace();
    }

    async Task UpdateShortFace()
    {
        var (id, type) = (new CardID(cardId.id, IsCardGold()), cardData?.Type?.cardTypeEnum ?? CardTypesEnum.None);
        var isCovered = IsPartlyCovered;
        var face = ShowsShortFace ? await CardRenderer.Instance.LoadShortFace(id, withNumbers: false, isCovered) : null;
        if (!this.IsAlive() || ShowsShortFace == face is null || id.id != cardId.id || isCovered != IsPartlyCovered)
            return;
        (shortFace.Texture, shortFace.Enabled) = (face, ShowsShortFace);
        shortFace.Material = ShowsShortFace && id.isGold ? Foil.CreateMaterial(type) : null;
        shortFace.Material?.Set("_MainTex", face);
        Picture.Face.Enabled = !ShowsShortFace;
        Picture.Portrait!.Enabled = !ShowsShortFace && Picture.Portrait.Texture is not null;
        foreach (var number in (ReadOnlySpan<TextMesh>)[costText, attackText, healthText])
            number.Object.LocalScale = new(ShowsShortFace ? CardTemplates.ShortFaceNumberScale : 1);
        SetX(attackText, HandFaceLayout.AttackPosition.X, ShortFace.AttackX);
        SetX(healthText, HandFaceLayout.LifePosition.X, isCovered ? ShortFace.CoveredLifeX : ShortFace.LifeX);

        void SetX(TextMesh number, float normalX, float shortFaceX) =>
            number.RectTransform.AnchoredPosition = number.RectTransform.AnchoredPosition with
            {
                X = ShowsShortFace ? CardTemplates.ConvertShortFaceX(shortFaceX) : normalX,
            };
    }

    /// <summary>Hides the front while the back is visible, and the glow until the face has been painted.</summary>
    void UpdateVisibility()
    {
        front.SetActive(Picture.IsShown && !back.IsActiveSelf);
        highlight.SetActive(isHighlighted && Picture.IsShown);
    }

    void ReRender()
    {
        if (Object.IsActive)
            ShowFace(cardId).Forget();
    }
}
