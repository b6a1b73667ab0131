global using System.Collections;
global using System.Diagnostics.CodeAnalysis;
global using System.Numerics;
global using Korvu.Engine.Routines;
global using Korvu.Engine.Scenes;
global using Korvu.Engine.Tasks;
global using Quorvell.Async;
global using Quorvell.Log;
