using Korvu.Game.Cards.Faces;
using Korvu.Game.DebugMenu;
using Korvu.Records.Content;

namespace Korvu.Cards;

/// <summary>Paints cards into textures, on other threads.</summary>
public sealed class CardRenderer : Component
{
    static CardRenderer? instance;

    readonly SemaphoreSlim semaphoreSlim = new(1, 1);
    readonly Dictionary<(string Name, int CardSetID), Task<Texture>> pictures = [];
    readonly Dictionary<(int CardId, OverrideFrame Frame), Task<Texture>> glows = [];
    readonly Dictionary<(CardID Id, string Name, bool WithStats, bool IsPartlyCovered), Task<Texture>>
        compactFaces = [];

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

    public event Action? ReRenderAction;

    /// <summary>Lets a hidden card find out later whether it has missed a <see cref="ReRenderAction"/>.</summary>
    internal int RenderVersion { get; private set; }

    public Texture canceledReturn { get; } = Texture.Paint("Cancelled Face", 1, 1, _ => { });

    /// <summary>The caller must dispose every texture except <see cref="canceledReturn"/>.</summary>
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

    public async Task<Texture?> AsyncLoadSprite(string? spriteName, int cardSetID = 0)
    {
        if (string.IsNullOrEmpty(spriteName))
            return null;
        if (!pictures.TryGetValue((spriteName, cardSetID), out var pictureTask)
            || pictureTask is { IsCompletedSuccessfully: true, Result.IsDisposed: true })
        {
            var look = GameTables.Shipped.CardSetLooks[cardSetID];
            pictures[(spriteName, cardSetID)] = pictureTask =
                Task.Run(() => FacePainter.PaintPicture(spriteName, look));
        }
        return await pictureTask;
    }

    /// <summary>The glow is white and can be drawn in any colour.</summary>
    public Task<Texture> LoadFighterGlow(CardID cardId, OverrideFrame frame)
    {
        if (!glows.TryGetValue((cardId.id, frame), out var glowTask)
            || glowTask is { IsCompletedSuccessfully: true, Result.IsDisposed: true })
        {
            var face = CreateCardFace(cardId) with { FighterFrame = frame };
            glows[(cardId.id, frame)] = glowTask = Task.Run(() => FacePainter.PaintGlow(face));
        }
        return glowTask;
    }

    /// <summary>A compact face has no description, so that its picture and name can be larger.</summary>
    internal Task<Texture> LoadCompactFace(CardID cardId, bool withStats = true, bool isPartlyCovered = false)
    {
        // The name is part of the key because it depends on the language.
        var key = (cardId, KorvuStringGenerator.GetCardName(cardId.id), withStats, isPartlyCovered);
        if (!compactFaces.TryGetValue(key, out var faceTask)
            || faceTask is { IsCompletedSuccessfully: true, Result.IsDisposed: true })
        {
            var cardData = CardService.instance.GetRequiredUICardData(cardId);
            var face = withStats
                ? new CompactFace(CreateCardFace(cardId), cardData.ManaCost, cardData.Attack, cardData.Life)
                : new CompactFace(CreateCardFace(cardId)) { IsPartlyCovered = isPartlyCovered };
            compactFaces[key] = faceTask = Task.Run(() => FacePainter.PaintCompactFace(face));
        }
        return faceTask;
    }

    public Task UnloadAllRenders()
    {
        Textures.UnloadUnused();
        return Task.CompletedTask;
    }

    public async Task ReRenderAllCards()
    {
        await UnloadAllRenders();
        RenderVersion++;
        ReRenderAction?.Invoke();
    }

    internal static CardFace CreateCardFace(CardID cardId, OverrideFrame frame = OverrideFrame.None,
        RuntimeCard? runtimeCard = null)
    {
        var cardData = CardService.instance.GetRequiredUICardData(cardId);
        if (cardData.Type?.cardTypeEnum is not (CardTypesEnum.Fighter or CardTypesEnum.Weapon or CardTypesEnum.Spell))
            Log.Info("Card Type Wrong.");
        var hasDescription = !string.IsNullOrWhiteSpace(cardData.BodyText)
            && runtimeCard is not { runtimeAbilities.Count: 0 };
        return new CardFace
        {
            CardId = cardId.id,
            CardSetLook = GameTables.Shipped.CardSetLooks[cardData.Card.cardSetID],
            Type = cardData.Type?.cardTypeEnum ?? CardTypesEnum.None,
            Rarity = cardData.Rarity?.rarityType ?? CardRarityEnum.None,
            IsGold = cardId.isGold,
            IsDisciplineCard = cardData.Set?.type == "Discipline",
            CardSetCategory = cardData.Set?.type ?? "",
            Icon = cardData.ImageString.Length > 0 ? cardData.ImageString : cardData.backgroundString,
            Name = KorvuStringGenerator.GetCardName(cardId.id, runtimeCard),
            Description = hasDescription ? KorvuStringGenerator.GetCardDesc(cardId.id, runtimeCard) : "",
            Keywords = [.. GetKeywords(cardData, runtimeCard)
                .Select(keyword => (KorvuStringGenerator.GetPassiveName(keyword.currentId), keyword.cardPassiveType))],
            FighterFrame = frame,
            ShowsId = Service.TryGet<DebugService>().NullIfDestroyed() is { debugMode: true },
        };
    }

    static IEnumerable<Passive> GetKeywords(UI_CardData cardData, RuntimeCard? runtimeCard) => runtimeCard is null
        ? cardData.Keywords
        : runtimeCard.GetPassivesIds().Distinct()
            .Select(id => CardService.instance.m_cardPassives.keywords.Find(keyword => keyword.currentId == id))
            // The table of keywords does not contain states such as Stun.
            .OfType<Passive>();
}
