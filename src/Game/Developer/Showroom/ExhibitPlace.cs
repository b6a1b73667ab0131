namespace Korvu.Game.Developer.Showroom;

/// <summary>The surroundings of an exhibit: an empty room or the whole game.</summary>
abstract class ExhibitPlace(World world)
{
    public World World => world;

    /// <summary>Whether the exhibit has finished loading. Pictures of it are saved only then.</summary>
    public Func<bool> IsReady { get; set; } = static () => true;

    public UIPanelService Panels => Service.Get<UIPanelService>();
}
