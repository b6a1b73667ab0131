using Korvu.Engine.Scenes;
using Quorvell.GameFramework;

namespace Korvu.Framework.Tests.Services;

/// <summary>
/// The only service in these tests without <see cref="TestServiceAttribute"/>, so it is found automatically.
/// </summary>
sealed class Ticker : Component, IService
{
    public int Interval { get; set; }
}
