using Korvu.Engine.Tweens;
using Korvu.Game.Cards.Faces;

namespace Korvu.Cards;

/// <summary>
/// A card without its description, for lists of cards. It fills its rectangle and appears when it has been painted.
/// </summary>
public sealed class ShelfCard : Component, ILatePicture
{
    RawImage picture = null!;
    CardRenderer studio = null!;
    Material? surface;
    int requests, renewals;

    public CardID CardId { get; private set; }

    public bool IsShown => picture.Texture is { Exists: true };

    bool ILatePicture.IsPainted => CardId.id == 0 || IsShown;

    public static ShelfCard AddTo(SceneObject parent) =>
        new SceneObject("Card", parent) { Layer = parent.Layer }.Add<ShelfCard>(card =>
        {
            RectTransform.Of(card.Object).Fill();
            card.picture = new SceneObject("Picture", card.Object) { Layer = parent.Layer }
                .Add<RawImage>(static image => image.RaycastTarget = false);
            const float across = ShelfFace.Margin / ShelfFace.Width, down = ShelfFace.Margin / ShelfFace.Height;
            card.picture.RectTransform.Between(new(-across, -down), new(1 + across, 1 + down));
        });

    public void Show(CardID id)
    {
        if (id == CardId && IsShown)
            return;
        CardId = id;
        Load(id).Forget();
    }

    /// <summary>
    /// Draws the card with another material, which reads it as <c>_MainTex</c>. Null for the default.
    /// </summary>
    public void SetSurface(Material? material)
    {
        surface = material;
        Cover();
    }

    protected override void OnEnable()
    {
        studio = CardRenderer.Instance;
        studio.ReRenderAction += ShowAgain;
        if (renewals != studio.Renewals)
            ShowAgain();
    }

    protected override void OnDisable() => studio.ReRenderAction -= ShowAgain;

    async Task Load(CardID id)
    {
        var request = ++requests;
        renewals = CardRenderer.Instance.Renewals;
        picture.Texture = null;
        Cover();
        var face = await CardRenderer.Instance.LoadShelfFace(id);
        // If several cards were requested, only the last one counts.
        if (!this.IsAlive() || request != requests)
            return;
        picture.Texture = face;
        Cover();
        picture.Color = Color.White.WithAlpha(0);
        picture.FadeTo(1, 0.12f);
    }

    /// <summary>Renders the card again, for example in another language.</summary>
    void ShowAgain()
    {
        if (CardId.id != 0)
            Load(CardId).Forget();
    }

    void Cover()
    {
        picture.Material = picture.Texture is null ? null : surface?.Clone();
        picture.Material?.Set("_MainTex", picture.Texture);
    }
}
