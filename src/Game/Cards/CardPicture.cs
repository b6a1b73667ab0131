namespace Korvu.Cards;

/// <summary>
/// Shows the face of a card and, above it, the picture of a fighter. If several cards are requested, only the last
/// request is shown.
/// </summary>
public sealed class CardPicture : Component
{
    public RawImage Face = null!;

    /// <summary>Null if the fighter is a part of the face, as on the board.</summary>
    public RawImage? Portrait;

    CancellationTokenSource cancellation = new();

    public bool IsShown => Face.Texture is not null;

    /// <summary>
    /// Paints and shows a card. Returns false if the request was cancelled or replaced in the meantime.
    /// </summary>
    /// <param name="isGold">Whether the card shimmers.</param>
    public async Task<bool> Show(CardID id, UI_CardData card, bool isGold, RenderType renderType, CardQuality quality,
        OverrideFrame frame = OverrideFrame.None, RuntimeCard? runtimeCard = null)
    {
        cancellation.Cancel();
        var current = cancellation = new CancellationTokenSource();
        var type = card.Type?.cardTypeEnum ?? CardTypesEnum.None;
        var renderer = CardRenderer.Instance;
        var spriteName = Portrait is null ? null
            : Game.Cards.Faces.CardArt.GetSpriteName(id.id) ?? card.ImageString;
        _ = renderer.AsyncLoadSprite(spriteName, card.Card.cardSetID);
        Texture face;
        try
        {
            face = await renderer.GenerateCard(id, renderType, current.Token, frame, quality, runtimeCard);
        }
        catch (OperationCanceledException)
        {
            return false;
        }
        // The picture may have been unloaded while nobody showed it, so it is requested again.
        var portrait = await renderer.AsyncLoadSprite(spriteName, card.Card.cardSetID);
        if (current.IsCancellationRequested || !this.IsAlive())
        {
            if (face != renderer.canceledReturn)
                face.Dispose();
            return false;
        }
        Replace(face);
        if (Portrait is not null)
            (Portrait.Texture, Portrait.Enabled) = (portrait, portrait is not null);
        SetMaterial(isGold ? Foil.CreateMaterial(type) : null);
        return true;
    }

    /// <summary>
    /// Draws the pictures with another material, which reads them as <c>_MainTex</c>. Null for the default.
    /// </summary>
    public void SetMaterial(Material? material)
    {
        foreach (var image in (ReadOnlySpan<RawImage?>)[Face, Portrait])
        {
            if (image is null)
                continue;
            image.Material = image.Texture is null ? null : material?.Clone();
            image.Material?.Set("_MainTex", image.Texture);
        }
    }

    /// <summary>Clears the card and cancels painting.</summary>
    public void Clear()
    {
        cancellation.Cancel();
        Replace(null);
        if (Portrait is not null)
            Portrait.Texture = null;
        SetMaterial(null);
    }

    protected override void OnDisable() => Clear();

    void Replace(Texture? face)
    {
        var old = Face.Texture;
        Face.Texture = face;
        old?.Dispose();
    }
}
