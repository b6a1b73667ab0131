namespace Korvu.Game.PlayerData;

// Small pictures of the player's creatures, each made when somebody first asks for it.
public sealed partial class KorvuService
{
    readonly Dictionary<int, RenderTexture?> korvuInventoryTextures = [];

    public void AddKorvuTexture(int korvuID, RenderTexture texture) => korvuInventoryTextures[korvuID] = texture;

    /// <summary>None yet for a creature that has not been drawn; it is there soon after the first question.</summary>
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
