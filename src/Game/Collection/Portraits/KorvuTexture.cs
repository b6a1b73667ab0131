using Korvu.Engine.Canvases;

namespace Korvu.Game.Collection;

/// <summary>Shows a living creature in the raw image beside it: the player's, or one that stands for any.</summary>
public class KorvuTexture : Component
{
    public bool isPlayer;

    public RenderTexture? renderTexture { get; private set; }

    protected override void Start() => Show().Forget();

    async Task Show()
    {
        var studio = KorvuRenderer3D.Instance;
        renderTexture = await (isPlayer ? studio.GetPlayerKorvu(isStatic: false) : studio.GetPlaceholderKorvu(isStatic: false));
        if (this.IsAlive())
            Get<RawImage>()!.Texture = renderTexture;
    }
}
