/*
 * Draws Korvu models into textures, either once or continuously. The GetKorvu overloads and the
 * player and placeholder methods all end in the overload that takes the look, which returns a
 * stored texture or creates one, prepares the meshes and starts the drawing. Still pictures take
 * turns with one reusable camera, while each continuous picture gets its own model and camera at a
 * separate position. Textures are stored by look object, not by ID.
 */
using Korvu.Game.Creatures;
using Korvu.Game.Creatures.Modelling;

namespace Korvu.Game.PlayerData;

/// <summary>Draws Korvu into textures. All screens that show the same Korvu share one texture.</summary>
public sealed class KorvuRenderer3D : Component
{
    const int TextureSize = 256;
    const int PlaceholderKorvuID = 1;
    const float distanceBetweenRenders = 20;

    /// <summary>Far away from all other objects, so that they are not in the picture.</summary>
    static readonly Vector3 startingPosition = new(0, 3000, 0);

    static KorvuRenderer3D? instance;

    /// <summary>
    /// Looks are compared by reference, so callers share a texture only if they pass the same
    /// object, such as the one from GetKorvuData.
    /// </summary>
    readonly Dictionary<Korvu_LocalData, RenderTexture> generatedKorvus = new(ReferenceEqualityComparer.Instance);
    readonly SemaphoreSlim stillPictureLock = new(1, 1);
    RT_KorvuRender3D? staticRenderer;
    float currentRenderOffset;

    public static KorvuRenderer3D Instance
    {
        get
        {
            if (instance.IsAlive())
                return instance;
            var rendererObject = new SceneObject("Korvu Studio");
            rendererObject.KeepAcrossScenes();
            return instance = rendererObject.Add<KorvuRenderer3D>();
        }
    }

    public Korvu_LocalData GetKorvuData(int id)
    {
        if (KorvuService.instance.allKorvuAppearanceData.TryGetValue(id, out var look))
            return look;
        Log.Error($"Korvu with ID: {id} doesn't exist");
        return new Korvu_LocalData { id = id };
    }

    /// <summary>
    /// Falls back to ID 0 without a current deck, and to the placeholder if the inventory has no
    /// such Korvu.
    /// </summary>
    public Task<RenderTexture?> GetPlayerKorvu(bool isStillPicture) =>
        KorvuService.instance.GetFullKorvuItemFromInventory(CardService.instance.CurrentPlayerDeck?.kavomariID
            ?? 0) is { } korvu
            ? GetKorvu(korvu.localData, isStillPicture)
            : GetPlaceholderKorvu(isStillPicture);

    public Task<RenderTexture?> GetPlaceholderKorvu(bool isStillPicture) =>
        GetKorvu(PlaceholderKorvuID, isStillPicture);

    public Task<RenderTexture?> GetKorvu(int korvuID, bool isStillPicture) =>
        GetKorvu(GetKorvuData(korvuID), isStillPicture);

    public async Task<RenderTexture?> GetKorvu(Korvu_LocalData? look, bool isStillPicture)
    {
        if (look is null)
            return null;
        // The first request decides how a look is drawn: a stored texture is returned whatever
        // isStillPicture says.
        if (generatedKorvus.TryGetValue(look, out var existingTexture) && !existingTexture.IsDisposed)
            return existingTexture;
        // Stored before the first await, so a second request during the drawing gets this texture
        // instead of starting another render. That caller may receive it before anything has been
        // drawn into it.
        var texture = generatedKorvus[look] = new RenderTexture($"Korvu {look.id}", TextureSize, TextureSize);
        await TraitMeshes.PrepareFor(look);
        if (isStillPicture)
            await RenderOnce(texture, look);
        else
            RenderContinuously(texture, look);
        return texture;
    }

    async Task RenderOnce(RenderTexture texture, Korvu_LocalData look)
    {
        // All still pictures use the same camera, one after the other.
        await stillPictureLock.WaitAsync();
        try
        {
            staticRenderer ??= CreateKorvuWithCamera(startingPosition);
            staticRenderer.Object.SetActive(true);
            await staticRenderer.StaticRender(texture, look);
            staticRenderer.Object.SetActive(false);
        }
        finally
        {
            // Released even if the render throws, because otherwise all later still pictures would
            // wait forever.
            stillPictureLock.Release();
        }
    }

    void RenderContinuously(RenderTexture texture, Korvu_LocalData look)
    {
        // Raised before use, so the first continuous Korvu stands at x = 20, the next at 40, and x
        // = 0 stays free for the still picture camera.
        currentRenderOffset += distanceBetweenRenders;
        CreateKorvuWithCamera(startingPosition + new Vector3(currentRenderOffset, 0, 0))
            .SetupKorvuRender(texture, look);
    }

    RT_KorvuRender3D CreateKorvuWithCamera(Vector3 position)
    {
        var korvuWithCamera = KorvuWithCamera.Template.Instantiate<RT_KorvuRender3D>(Object);
        korvuWithCamera.Object.LocalPosition = position;
        return korvuWithCamera;
    }
}
