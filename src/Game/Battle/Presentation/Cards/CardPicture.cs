using Korvu.Engine.Canvases;
using Korvu.Game.Collection;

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
        var hasPortrait = Portrait is not null && type == CardTypesEnum.Fighter;
        var (studio, loadsPortrait) = (CardService.CardRenderer, Task.FromResult<Texture?>(null));
        if (hasPortrait)
            loadsPortrait = studio.AsyncLoadSprite(card.ImageString, card.Card.cardSetID);
        Texture face;
        try
        {
            face = await studio.GenerateCard(id, renderType, current.Token, frame, quality, runtimeCard);
        }
        catch (OperationCanceledException)
        {
            return false;
        }
        var portrait = await loadsPortrait;
        if (current.IsCancellationRequested || !this.IsAlive())
        {
            if (face != studio.canceledReturn)
                face.Dispose();
            return false;
        }
        Replace(face);
        Face.Material = isGold ? Shimmer(face, type) : null;
        if (Portrait is not null)
        {
            Portrait.Texture = portrait;
            Portrait.Material = isGold && portrait is not null ? Shimmer(portrait, type) : null;
            Portrait.Enabled = portrait is not null;
        }
        return true;
    }

    /// <summary>Shows nothing, and drops what is being painted.</summary>
    public void Clear()
    {
        cancellation.Cancel();
        Replace(null);
        Face.Material = null;
        if (Portrait is not null)
            (Portrait.Texture, Portrait.Material) = (null, null);
    }

    protected override void OnDisable() => Clear();

    void Replace(Texture? face)
    {
        var old = Face.Texture;
        Face.Texture = face;
        old?.Dispose();
    }

    static Material Shimmer(Texture picture, CardTypesEnum type)
    {
        var foil = Foil.For(type);
        foil.Set("_MainTex", picture);
        return foil;
    }
}
