namespace Korvu.Cards;

/// <summary>
/// Shows the face of a card and, over it, the figure of a fighter. It owns the face, and of several requests only the last one counts.
/// </summary>
public sealed class CardPicture : Component
{
    public RawImage Face = null!;

    /// <summary>None where the figure is part of the face, as on the board.</summary>
    public RawImage? Portrait;

    CancellationTokenSource cancellation = new();

    public bool IsShown => Face.Texture is not null;

    /// <summary>Paints and shows a card; false if it has been cleared or asked for another one meanwhile.</summary>
    /// <param name="isGold">Whether it shimmers.</param>
    public async Task<bool> Show(CardID id, UI_CardData card, bool isGold, RenderType renderType, CardQuality quality,
        OverrideFrame frame = OverrideFrame.None, RuntimeCard? runtimeCard = null)
    {
        cancellation.Cancel();
        var current = cancellation = new CancellationTokenSource();
        var type = card.Type?.cardTypeEnum ?? CardTypesEnum.None;
        var studio = CardRenderer.Instance;
        var figure = Portrait is null ? null
            : Game.Cards.Faces.CardArt.NameOf(id.id) ?? card.ImageString;
        _ = studio.AsyncLoadSprite(figure, card.Card.cardSetID);
        Texture face;
        try
        {
            face = await studio.GenerateCard(id, renderType, current.Token, frame, quality, runtimeCard);
        }
        catch (OperationCanceledException)
        {
            return false;
        }
        // Asked again, since it may have been unloaded while nobody showed it.
        var portrait = await studio.AsyncLoadSprite(figure, card.Card.cardSetID);
        if (current.IsCancellationRequested || !this.IsAlive())
        {
            if (face != studio.canceledReturn)
                face.Dispose();
            return false;
        }
        Replace(face);
        if (Portrait is not null)
            (Portrait.Texture, Portrait.Enabled) = (portrait, portrait is not null);
        Cover(isGold ? Foil.For(type) : null);
        return true;
    }

    /// <summary>Draws the pictures through a surface that reads them as <c>_MainTex</c>; null for the usual one.</summary>
    public void Cover(Material? surface)
    {
        foreach (var image in (ReadOnlySpan<RawImage?>)[Face, Portrait])
        {
            if (image is null)
                continue;
            image.Material = image.Texture is null ? null : surface?.Clone();
            image.Material?.Set("_MainTex", image.Texture);
        }
    }

    /// <summary>Shows nothing, and drops what is being painted.</summary>
    public void Clear()
    {
        cancellation.Cancel();
        Replace(null);
        if (Portrait is not null)
            Portrait.Texture = null;
        Cover(null);
    }

    protected override void OnDisable() => Clear();

    void Replace(Texture? face)
    {
        var old = Face.Texture;
        Face.Texture = face;
        old?.Dispose();
    }
}
