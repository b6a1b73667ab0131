using Quorvell.GameFramework;

namespace Korvu.Game.PlayerData;

// Small pictures of the player's creatures, made one after the other while he does something else.
public sealed partial class KorvuService
{
    readonly Dictionary<int, RenderTexture> korvuInventoryTextures = [];

    public void AddKorvuTexture(int korvuID, RenderTexture texture) => korvuInventoryTextures[korvuID] = texture;

    /// <summary>None yet for a creature that has not been drawn.</summary>
    public RenderTexture? GetKorvuTexture(int korvuID) => korvuInventoryTextures.GetValueOrDefault(korvuID);

    async Task GenerateKorvuTextures(List<FullKorvuItem> items)
    {
        await GameFrameworkBootstrapper.Initialised;
        foreach (var item in items)
            if (await KorvuRenderer3D.Instance.GetKorvu(item.localData, isStatic: true) is { } texture)
                AddKorvuTexture(item.playfabData.kavomariID, texture);
    }
}
