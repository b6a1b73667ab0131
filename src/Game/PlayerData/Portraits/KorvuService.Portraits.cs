namespace Korvu.Game.PlayerData;

// Portraits of the player's creatures. Each is drawn when it is first requested.
public sealed partial class KorvuService
{
    readonly Dictionary<int, RenderTexture?> korvuInventoryTextures = [];

    public void AddKorvuTexture(int korvuID, RenderTexture texture) => korvuInventoryTextures[korvuID] = texture;

    /// <summary>Returns null until the portrait has been drawn, which takes a few frames.</summary>
    public RenderTexture? GetKorvuTexture(int korvuID)
    {
        if (!korvuInventoryTextures.ContainsKey(korvuID) && GetFullKorvuItemFromInventory(korvuID) is { } korvu)
        {
            korvuInventoryTextures[korvuID] = null;
            GenerateKorvuTexture(korvu).Forget();
        }
        return korvuInventoryTextures.GetValueOrDefault(korvuID);
    }

    async Task GenerateKorvuTexture(FullKorvuItem korvu)
    {
        if (await KorvuRenderer3D.Instance.GetKorvu(korvu.localData, isStatic: true) is { } texture)
            AddKorvuTexture(korvu.playfabData.kavomariID, texture);
    }
}
