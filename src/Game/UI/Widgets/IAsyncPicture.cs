namespace Korvu.Game.UI.Widgets;

public interface IAsyncPicture
{
    /// <summary>Also true if there is nothing to paint.</summary>
    bool IsReady { get; }

    static bool AreAllReady(World world) => world.FindAll<IAsyncPicture>().All(static picture => picture.IsReady);
}
