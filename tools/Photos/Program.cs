using System.Runtime.InteropServices;
using Mochuan.Photos;
using Mochuan.Practice.Photo;

switch (args)
{
    case ["render", var count, var folder]:
        Directory.CreateDirectory(folder);
        for (var number = 0; number < int.Parse(count); number++)
            File.WriteAllBytes(Path.Combine(folder, $"{number}.jpg"), Survey.Photo(number).Jpeg);
        return 0;
    case ["train", var steps, var weights]:
        var net = new Trainer().Train(int.Parse(steps));
        File.WriteAllBytes(weights, MemoryMarshal.AsBytes<float>([.. net.Parameters.SelectMany(numbers => numbers)]));
        return 0;
    case ["measure", var count, .. var weights]:
        Survey.Run(weights is [var file] ? PointNet.Read(File.OpenRead(file)) : PointNet.Trained, int.Parse(count));
        return 0;
    default:
        Console.WriteLine("""
            Makes photos of boards, and trains and measures the network that reads them. Run it with -c Release.
              render COUNT FOLDER       writes the photos that are measured
              train STEPS WEIGHTS       trains a new network; 70000 steps made src/Practice/Photo/Reading/PointNet.weights
              measure COUNT [WEIGHTS]   tells how many boards are read exactly, and how fast
            """);
        return 2;
}
