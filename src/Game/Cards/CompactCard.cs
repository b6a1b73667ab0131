using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;

namespace Korvu.Cards;

/// <summary>A card without its description, for lists of cards.</summary>
public sealed class CompactCard : Component, IHasLoadingState
{
    RawImage picture = null!;
    CardRenderer renderer = null!;
    Material? material;
    int requestCount, renderedVersion;

    public CardID CardId { get; private set; }

    public bool IsShown => picture.Texture is { HasContent: true };

    bool IHasLoadingState.IsReady => CardId.id == 0 || IsShown;

    public static CompactCard AddTo(SceneObject parent) =>
        new SceneObject("Card", parent) { Layer = parent.Layer }.Add<CompactCard>(card =>
        {
            RectTransform.Of(card.Object).Fill();
            card.picture = new SceneObject("Picture", card.Object) { Layer = parent.Layer }
                .Add<RawImage>(static image => image.IsRaycastTarget = false);
            const float relativeOverhangX = CompactFace.Margin / CompactFace.Width;
            const float relativeOverhangY = CompactFace.Margin / CompactFace.Height;
            card.picture.RectTransform.SetAnchorsAndMargins(new(-relativeOverhangX, -relativeOverhangY),
                new(1 + relativeOverhangX, 1 + relativeOverhangY));
        });

    public void Show(CardID id)
    {
        if (id == CardId && IsShown)
            return;
        CardId = id;
        LoadPicture(id).Forget();
    }

    /// <summary>
    /// The material receives the card's picture as <c>_MainTex</c>. Null restores the default material.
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
        var face = await CardRenderer.Instance.LoadCompactFace(id);
        // Another card may have been requested while this picture was loading.
        if (!this.IsAlive() || requestNumber != requestCount)
            return;
        picture.Texture = face;
        ApplyMaterial();
        picture.Color = Color.White.WithAlpha(0);
        picture.FadeTo(1, 0.12f);
    }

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
