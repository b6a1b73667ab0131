namespace Korvu.Cards;

/// <summary>
/// Shows the painted front of a card (the face), and on top of it the card's creature or object (the portrait). A new
/// request cancels the previous one.
/// </summary>
public sealed class CardPicture : Component
{
    public RawImage Face = null!;

    /// <summary>Null on the board, where the fighter is a part of the face.</summary>
    public RawImage? Portrait;

    CancellationTokenSource cancellation = new();

    public bool IsShown => Face.Texture is not null;

    /// <summary>Paints and shows a card. Returns false if the request was cancelled in the meantime.</summary>
    /// <param name="isGold">Whether the card shimmers.</param>
    public async Task<bool> Show(CardID id, UI_CardData card, bool isGold, RenderType renderType, CardQuality quality,
        OverrideFrame frame = OverrideFrame.None, RuntimeCard? runtimeCard = null)
    {
        cancellation.Cancel();
        var currentRequest = cancellation = new CancellationTokenSource();
        var type = card.Type?.cardTypeEnum ?? CardTypesEnum.None;
        var renderer = CardRenderer.Instance;
        var spriteName = Portrait is null ? null
            : Game.Cards.Faces.CardArt.GetSpriteName(id.id) ?? card.ImageString;
        // Begins to load the portrait while the face is being painted.
        _ = renderer.AsyncLoadSprite(spriteName, card.Card.cardSetID);
        Texture face;
        try
        {
            face = await renderer.GenerateCard(id, renderType, currentRequest.Token, frame, quality, runtimeCard);
        }
        catch (OperationCanceledException)
        {
            return false;
        }
        // Waits for the portrait, or loads it again if it was unloaded in the meantime.
        var portrait = await renderer.AsyncLoadSprite(spriteName, card.Card.cardSetID);
        if (currentRequest.IsCancellationRequested || !this.IsAlive())
        {
            if (face != renderer.canceledReturn)
                face.Dispose();
            return false;
        }
        ReplaceFace(face);
        if (Portrait is not null)
            (Portrait.Texture, Portrait.Enabled) = (portrait, portrait is not null);
        SetMaterial(isGold ? Foil.CreateMaterial(type) : null);
        return true;
    }

    /// <summary>Draws the face and the portrait with copies of this material. Null for the default material.</summary>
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

    /// <summary>Removes the card. If it is still being painted, the request is cancelled.</summary>
    public void Clear()
    {
        cancellation.Cancel();
        ReplaceFace(null);
        if (Portrait is not null)
            Portrait.Texture = null;
        SetMaterial(null);
    }

    protected override void OnDisable() => Clear();

    void ReplaceFace(Texture? face)
    {
        var old = Face.Texture;
        Face.Texture = face;
        old?.Dispose();
    }
}
