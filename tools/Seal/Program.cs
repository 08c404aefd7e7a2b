using Mochuan.Seal;

if (args is not [var app])
{
    Console.Error.WriteLine("seal APP: seals a bundle for macOS, without anybody's certificate.");
    return 2;
}
Bundle.Seal(app);
return 0;
