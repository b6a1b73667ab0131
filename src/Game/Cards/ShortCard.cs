using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;

namespace Korvu.Cards;

/// <summary>
/// A card without its description (its "short face"), for lists of cards. It fills its parent and appears when it
/// has been painted.
/// </summary>
public sealed class ShortCard : Component, IAsyncPicture
{
    RawImage picture = null!;
    CardRenderer renderer = null!;
    Material? material;
    int requestCount, renderedVersion;

    public CardID CardId { get; private set; }

    public bool IsShown => picture.Texture is { IsDrawable: true };

    bool IAsyncPicture.IsPainted => CardId.id == 0 || IsShown;

    public static ShortCard AddTo(SceneObject parent) =>
        new SceneObject("Card", parent) { Layer = parent.Layer }.Add<ShortCard>(card =>
        {
            RectTransform.Of(card.Object).Fill();
            card.picture = new SceneObject("Picture", card.Object) { Layer = parent.Layer }
                .Add<RawImage>(static image => image.IsRaycastTarget = false);
            const float marginX = ShortFace.Margin / ShortFace.Width, marginY = ShortFace.Margin / ShortFace.Height;
            card.picture.RectTransform.FillPart(new(-marginX, -marginY), new(1 + marginX, 1 + marginY));
        });

    public void Show(CardID id)
    {
        if (id == CardId && IsShown)
            return;
        CardId = id;
        LoadPicture(id).Forget();
    }

    /// <summary>
    /// Draws the card with another material, which receives the card's picture as <c>_MainTex</c>. Null restores the
    /// default material.
    /// </summary>
    public void SetMaterial(Material? material)
    {
        this.material = material;
        ApplyMaterial();
    }

    protected override void OnEnable()
    {
        renderer = CardRenderer.Instance;
        renderer.ReRenderAction += ReRender;
        if (renderedVersion != renderer.RenderVersion)
            ReRender();
    }

    protected override void OnDisable() => renderer.ReRenderAction -= ReRender;

    async Task LoadPicture(CardID id)
    {
        var requestNumber = ++requestCount;
        renderedVersion = CardRenderer.Instance.RenderVersion;
        picture.Texture = null;
        ApplyMaterial();
        var face = await CardRenderer.Instance.LoadShortFace(id);
        // If several cards were requested, only the last request counts.
        if (!this.IsAlive() || requestNumber != requestCount)
            return;
        picture.Texture = face;
        ApplyMaterial();
        picture.Color = Color.White.WithAlpha(0);
        picture.FadeTo(1, 0.12f);
    }

    /// <summary>Renders the card again, for example in another language.</summary>
    void ReRender()
    {
        if (CardId.id != 0)
            LoadPicture(CardId).Forget();
    }

    void ApplyMaterial()
    {
        picture.Material = picture.Texture is null ? null : material?.Clone();
        picture.Material?.Set("_MainTex", picture.Texture);
    }
}
