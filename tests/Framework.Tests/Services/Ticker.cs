using Korvu.Engine.Scenes;
using Quorvell.GameFramework;

namespace Korvu.Framework.Tests.Services;

/// <summary>The one service that discovery finds in these tests.</summary>
sealed class Ticker : Component, IService
{
    public int Interval { get; set; }
}
