namespace Korvu.Game.Developer.Showroom;

/// <summary>The environment of an exhibit.</summary>
abstract class ExhibitPlace(World world)
{
    public World World => world;

    /// <summary>Whether everything that belongs to the picture has been loaded.</summary>
    public Func<bool> IsReady { get; set; } = static () => true;

    public UIPanelService Panels => Service.Get<UIPanelService>();
}
