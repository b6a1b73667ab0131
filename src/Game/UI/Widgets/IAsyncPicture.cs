namespace Korvu.Game.UI.Widgets;

public interface IAsyncPicture
{
    /// <summary>Also true if there is nothing to paint.</summary>
    bool IsPainted { get; }

    static bool AreAllPainted(World world) => world.FindAll<IAsyncPicture>().All(static picture => picture.IsPainted);
}
