using Korvu.Engine.Scenes;
using Quorvell.GameFramework;

namespace Korvu.Framework.Tests.Services;

/// <summary>Has no <see cref="TestServiceAttribute"/>, so a normal start creates this service.</summary>
sealed class Ticker : Component, IService
{
    public int ValueFromTemplate { get; set; }
}
