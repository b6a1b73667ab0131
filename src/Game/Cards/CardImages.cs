namespace Korvu.Cards;

/// <summary>Shows the painted face of a card, and on top of it the portrait of its fighter or object.</summary>
public sealed class CardImages : Component
{
    public RawImage Face = null!;

    /// <summary>Null on the board, where the texture of <see cref="Face"/> already contains the portrait.</summary>
    public RawImage? Portrait;

    CancellationTokenSource cancellation = new();

    public bool HasFace => Face.Texture is not null;

    /// <summary>Returns false if another card was shown or the picture was cleared in the meantime.</summary>
    public async Task<bool> Show(CardID id, UI_CardData card, bool isGold, RenderType renderType, CardQuality quality,
        OverrideFrame frame = OverrideFrame.None, RuntimeCard? runtimeCard = null)
    {
        cancellation.Cancel();
        var ownCancellation = cancellation = new CancellationTokenSource();
        var cardType = card.Type?.cardTypeEnum ?? CardTypesEnum.None;
        var renderer = CardRenderer.Instance;
        var spriteName = Portrait is null ? null
            : Game.Cards.Faces.CardArt.GetSpriteName(id.id) ?? card.ImageString;
        // Puts the portrait into the renderer's cache while the face is being painted.
        _ = renderer.AsyncLoadSprite(spriteName, card.Card.cardSetID);
        Texture faceTexture;
        try
        {
            faceTexture =
                await renderer.GenerateCard(id, renderType, ownCancellation.Token, frame, quality, runtimeCard);
        }
        catch (OperationCanceledException)
        {
            return false;
        }
        var portraitTexture = await renderer.AsyncLoadSprite(spriteName, card.Card.cardSetID);
        if (ownCancellation.IsCancellationRequested || !this.IsAlive())
        {
            if (faceTexture != renderer.canceledReturn)
                faceTexture.Dispose();
            return false;
        }
        ReplaceFace(faceTexture);
        if (Portrait is not null)
            (Portrait.Texture, Portrait.Enabled) = (portraitTexture, portraitTexture is not null);
        SetMaterial(isGold ? Foil.CreateMaterial(cardType) : null);
        return true;
    }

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

    public void Clear()
    {
        cancellation.Cancel();
        ReplaceFace(null);
        if (Portrait is not null)
            Portrait.Texture = null;
        SetMaterial(null);
    }

    protected override void OnDisable() => Clear();

    void ReplaceFace(Texture? newTexture)
    {
        var oldTexture = Face.Texture;
        Face.Texture = newTexture;
        oldTexture?.Dispose();
    }
}
