using Korvu.Game.Cards.Faces;
using Korvu.Game.DebugMenu;
using Korvu.Records.Content;

namespace Korvu.Cards;

/// <summary>Paints cards into textures. It uses other threads, so that the game never has to wait.</summary>
public sealed class CardRenderer : Component
{
    static CardRenderer? instance;

    readonly SemaphoreSlim semaphoreSlim = new(1, 1);
    readonly Dictionary<(string Name, int CardSetID), Task<Texture>> sprites = [];
    readonly Dictionary<(int, OverrideFrame), Task<Texture>> glows = [];
    readonly Dictionary<(CardID, string Name, bool WithNumbers, bool IsPartlyCovered), Task<Texture>>
        compactFaces = [];

    /// <summary>The only instance. It is created at first use.</summary>
    public static CardRenderer Instance
    {
        get
        {
            if (instance.IsAlive())
                return instance;
            var rendererObject = new SceneObject("Card Renderer");
            rendererObject.KeepAcrossScenes();
            return instance = rendererObject.Add<CardRenderer>();
        }
    }

    /// <summary>Raised when all card views have to render again.</summary>
    public event Action? ReRenderAction;

    /// <summary>
    /// Increases whenever all card views have to render again. A view that was hidden compares this number to find out
    /// whether it has to render again.
    /// </summary>
    internal int RenderVersion { get; private set; }

    /// <summary>Returned if a request is cancelled just before its card is painted. It must not be disposed.</summary>
    public Texture canceledReturn { get; } = Texture.Paint("Cancelled Face", 1, 1, _ => { });

    /// <summary>Waits for earlier cards, then paints this one. The texture belongs to the caller.</summary>
    public async Task<Texture> GenerateCard(CardID cardId, RenderType renderType, CancellationToken cancellationToken,
        OverrideFrame overrideFrame = OverrideFrame.None, CardQuality cardQuality = CardQuality.Low,
        RuntimeCard? runtimeOverride = null)
    {
        await semaphoreSlim.WaitAsync(cancellationToken);
        try
        {
            if (cancellationToken.IsCancellationRequested)
                return canceledReturn;
            var face = CreateCardFace(cardId, overrideFrame, runtimeOverride);
            return await Task.Run(() => FacePainter.Paint(face, renderType, cardQuality), CancellationToken.None);
        }
        finally
        {
            semaphoreSlim.Release();
        }
    }

    /// <summary>Loads the creature, object or icon on a card.</summary>
    public async Task<Texture?> AsyncLoadSprite(string? spriteName, int cardSetID = 0)
    {
        if (string.IsNullOrEmpty(spriteName))
            return null;
        if (!sprites.TryGetValue((spriteName, cardSetID), out var sprite)
            || sprite is { IsCompletedSuccessfully: true, Result.IsDisposed: true })
        {
            var look = GameTables.Shipped.CardSetLooks[cardSetID];
            sprites[(spriteName, cardSetID)] = sprite = Task.Run(() => FacePainter.PaintFigure(spriteName, look));
        }
        return await sprite;
    }

    /// <summary>The glow around a fighter on the board. It is white, so that it can be drawn in any colour.</summary>
    public Task<Texture> LoadGlow(CardID cardId, OverrideFrame frame)
    {
        if (!glows.TryGetValue((cardId.id, frame), out var glow)
            || glow is { IsCompletedSuccessfully: true, Result.IsDisposed: true })
        {
            var face = CreateCardFace(cardId) with { Protection = frame };
            glows[(cardId.id, frame)] = glow = Task.Run(() => FacePainter.PaintGlow(face));
        }
        return glow;
    }

    /// <summary>
    /// Loads the compact face of a card, which has no description. In a match, the numbers can change and are drawn
    /// separately, so the compact face has no numbers either.
    /// </summary>
    /// <param name="isPartlyCovered">Whether the next card in the hand covers the right side.</param>
    internal Task<Texture> LoadCompactFace(CardID cardId, bool withNumbers = true, bool isPartlyCovered = false)
    {
        // The name is part of the key because it depends on the language.
        var key = (cardId, KorvuStringGenerator.GetCardName(cardId.id), withNumbers, isPartlyCovered);
        if (!compactFaces.TryGetValue(key, out var texture)
            || texture is { IsCompletedSuccessfully: true, Result.IsDisposed: true })
        {
            var card = CardService.instance.GetRequiredUICardData(cardId);
            var face = withNumbers ? new CompactFace(CreateCardFace(cardId), card.ManaCost, card.Attack, card.Life)
                : new CompactFace(CreateCardFace(cardId)) { IsPartlyCovered = isPartlyCovered };
            compactFaces[key] = texture = Task.Run(() => FacePainter.PaintCompactFace(face));
        }
        return texture;
    }

    /// <summary>Unloads the faces and figures that nobody shows any more.</summary>
    public Task UnloadAllRenders()
    {
        Textures.UnloadUnused();
        return Task.CompletedTask;
    }

    /// <summary>Renders all cards again, for example in a new language.</summary>
    public async Task ReRenderAllCards()
    {
        await UnloadAllRenders();
        RenderVersion++;
        ReRenderAction?.Invoke();
    }

    /// <summary>Collects the data for a face.</summary>
    /// <param name="runtimeCard">A card in a match. Its keywords and abilities can have changed.</param>
    internal static CardFace CreateCardFace(CardID cardId, OverrideFrame frame = OverrideFrame.None,
        RuntimeCard? runtimeCard = null)
    {
        var card = CardService.instance.GetRequiredUICardData(cardId);
        if (card.Type?.cardTypeEnum is not (CardTypesEnum.Fighter or CardTypesEnum.Weapon or CardTypesEnum.Spell))
            Log.Info("Card Type Wrong.");
        var hasText = !string.IsNullOrWhiteSpace(card.BodyText) && runtimeCard is not { runtimeAbilities.Count: 0 };
        return new CardFace
        {
            CardId = cardId.id,
            Look = GameTables.Shipped.CardSetLooks[card.Card.cardSetID],
            Type = card.Type?.cardTypeEnum ?? CardTypesEnum.None,
            Rarity = card.Rarity?.rarityType ?? CardRarityEnum.None,
            IsGold = cardId.isGold,
            IsDisciplineCard = card.Set?.type == "Discipline",
            Category = card.Set?.type ?? "",
            Icon = card.ImageString.Length > 0 ? card.ImageString : card.backgroundString,
            Name = KorvuStringGenerator.GetCardName(cardId.id, runtimeCard),
            Description = hasText ? KorvuStringGenerator.GetCardDesc(cardId.id, runtimeCard) : "",
            Keywords = [.. GetKeywords(card, runtimeCard)
                .Select(keyword => (KorvuStringGenerator.GetPassiveName(keyword.currentId), keyword.cardPassiveType))],
            Protection = frame,
            ShowsId = Service.TryGet<DebugService>().NullIfDestroyed() is { debugMode: true },
        };
    }

    /// <summary>
    /// The keywords of a card. States such as Stun and Sleep are missing, because the table of keywords does not
    /// contain them.
    /// </summary>
    static IEnumerable<Passive> GetKeywords(UI_CardData card, RuntimeCard? runtimeCard) => runtimeCard is null
        ? card.Keywords
        : runtimeCard.GetPassivesIds().Distinct()
            .Select(id => CardService.instance.m_cardPassives.keywords.Find(row => row.currentId == id))
            .OfType<Passive>();
}
